/*
 * Builds the read-only and the editable page of an observation around one shared details page.
 * childrenOf picks the details store out of the form's store, and ObservationDetailsPage ties it
 * to the form: edits go through applyChange, saves and actions through the page controller. The
 * editable page swaps the details for a full-page annotator while the user draws. Both views work
 * on the same details store, which is what carries the entries across the swap.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import { FullPage } from '@/builders/images/pages/FullPage';
import { ImageAnnotator } from '@/builders/images/pages/ImageAnnotator';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import { type DetailsDialogStore, type DialogPageProps, pageController } from '@/core/zucore';
import { applyChange, type Change, DetailsFrame } from '@/pages/ruk/shared/details';
import { productPage, useRecord } from '@/pages/ruk/shared/productPage';
import { RukPanelHeader } from '@/pages/ruk/shared/RukPanelHeader';
import type { DocumentCommentFormStore, ObservationFormStore, TagCommentFormStore } from '@/pages/ruk/stores';
import { IMAGE_PROP_NAME, imageOf, ObservationForm } from './ObservationForm';

/**
 * The form stores of all three kinds offer a detailsStore, so the same two pages can serve each of
 * them.
 */
const childrenOf = ({ detailsStore }: ObservationFormStore | DocumentCommentFormStore | TagCommentFormStore) => ({
  detailsStore,
});

export const ReadOnlyObservationPage = productPage(childrenOf, (page) => <ObservationDetailsPage {...page} readOnly />);

/** While the user draws on the photo, all that was entered waits in the store. */
export const CreateObservationPage = productPage(childrenOf, function CreateObservationPage(page) {
  const [annotatingNow, setAnnotatingNow] = useState(false);
  if (!annotatingNow)
    return <ObservationDetailsPage {...page} readOnly={false} onAnnotateImage={() => setAnnotatingNow(true)} />;

  // The annotator reads the photo from the store again, which is why the source passed to
  // onAnnotateImage is not kept.
  const { detailsStore, onError } = page;
  return (
    <FullPage>
      <ImageAnnotator
        imageSrc={imageOf(detailsStore) ?? {}}
        onCancel={() => setAnnotatingNow(false)}
        onSave={({ data, mimeType }) => {
          // The drawing is written to the store before the details page returns, so that page
          // already finds the new photo. Cancelling skips the write.
          applyChange(detailsStore, { prop: IMAGE_PROP_NAME, changed: data, mimeType }, onError);
          setAnnotatingNow(false);
        }}
      />
    </FullPage>
  );
});

interface Props extends DialogPageProps {
  detailsStore: DetailsDialogStore;
  readOnly: boolean;
  onAnnotateImage?: (imageSource: ImageSrc) => void;
}

const ObservationDetailsPage = observer(function ObservationDetailsPage(props: Props) {
  const { detailsStore, uiStore, onTransition, onError, readOnly, onAnnotateImage } = props;
  // Names the details store as the dialog, so that a write or an action concerns the record and
  // not the form around it.
  const page = { dialogStore: detailsStore, uiStore, onTransition, onError };
  const change = (changed: Change) => applyChange(detailsStore, changed, onError);
  // A server may leave the form open once it is saved. A second "Save" would create a second observation.
  const isEditing = !readOnly && detailsStore.dialog.isWriteMode;
  useRecord(detailsStore, onError, 'whenStale');
  return (
    <>
      <DetailsFrame page={page} hasButtons={isEditing}>
        <ObservationForm
          detailsStore={detailsStore}
          readOnly={readOnly}
          onChange={isEditing ? change : undefined}
          beginChoice={() => {
            // Taken when the choice starts, and used once the photo has been read. The controller
            // thus gets to decide whether the late photo still belongs to the edit: after a cancel
            // it must be dropped.
            const enter = pageController.beginChoice(detailsStore);
            return (changed) => enter(IMAGE_PROP_NAME, () => change(changed));
          }}
          onCommit={() => pageController.performWrite(page)}
          onRunAction={(actionId) => pageController.performAction({ ...page, actionId })}
          onAnnotateImage={onAnnotateImage}
        />
      </DetailsFrame>
      <RukPanelHeader renderLogo={briefcaseStyles().renderFooterLogo} />
    </>
  );
});
