import { observer } from 'mobx-react-lite';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { pageController } from '@/quarl/controllers/pageController';
import type { Property } from '@/sdk';

interface Props {
  recordId: string;
  /** The record's property that says whether it is in the briefcase. */
  briefcase: Property;
  page: DialogPageProps;
}

/** Puts a record into the offline briefcase, or takes it out. Offline the briefcase says why it refuses. */
export const BriefcaseButton = observer(function BriefcaseButton({ recordId, briefcase, page }: Props) {
  const { addToBriefcase, removeFromBriefcase } = serviceFactory.lang.list;
  const isInside = Boolean(briefcase.value);
  const handlePress = () =>
    pageController.performAction({
      ...page,
      actionId: isInside ? 'alias_RemoveFromBriefcase' : 'alias_AddToBriefcase',
      selectedArray: [{ alias: briefcase.annotations }, recordId],
    });

  return (
    <ThemedButton
      iconCls={isInside ? 'briefcase-check' : 'briefcase'}
      aria-label={isInside ? removeFromBriefcase : addToBriefcase}
      contextStyles={briefcaseStyles().listActionButton}
      onPress={handlePress}
    />
  );
});
