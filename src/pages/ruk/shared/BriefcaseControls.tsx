/*
 * Draws up to two icon buttons from the record's properties "briefcase" and "Downloaded", and
 * leaves out a button whose property the record lacks. The first also needs a handler, which gets
 * an action id chosen by the current value, with the record and its index. The second is given no
 * press handler, so it only shows a state.
 */
import { observer } from 'mobx-react-lite';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { serviceFactory } from '@/core/zucore';
import type { Record as DataRecord } from '@/sdk';

export type OnRowAction = (action: { actionId: string; record: DataRecord; index: number }) => unknown;

interface Props {
  record: DataRecord;
  index: number;
  onAction?: OnRowAction;
}

/** The end of a row: whether its record is in the briefcase, and whether it is downloaded, as far as the record says. */
export const BriefcaseControls = observer(function BriefcaseControls({ record, index, onAction }: Props) {
  const { list, ruk } = serviceFactory.lang;
  const { listActionButton, downloadStatusButton } = briefcaseStyles();
  // A property that is there with a false value still draws its button, here the one for adding;
  // only a record without the property draws none.
  const briefcase = record.propAtName('briefcase');
  const downloaded = record.propAtName('Downloaded');
  const actionId = briefcase?.value ? 'alias_RemoveFromBriefcase' : 'alias_AddToBriefcase';
  return (
    <>
      {briefcase && onAction && (
        <ThemedButton
          iconCls={briefcase.value ? 'briefcase-check' : 'briefcase'}
          aria-label={briefcase.value ? list.removeFromBriefcase : list.addToBriefcase}
          contextStyles={listActionButton}
          onPress={() => onAction({ actionId, record, index })}
        />
      )}
      {downloaded && (
        <ThemedButton
          iconCls={downloaded.value ? 'cloud-check' : 'cloud-off-outline'}
          aria-label={downloaded.value ? ruk.briefcase.downloaded : ruk.briefcase.notDownloaded}
          contextStyles={downloadStatusButton}
        />
      )}
    </>
  );
});
