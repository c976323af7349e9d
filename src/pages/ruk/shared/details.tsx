import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { whenTyped } from '@/components/kit/text/whenTyped';
import {
  FloatingLabelTextField,
  type FloatingLabelTextFieldProps,
} from '@/components/platform/fields/FloatingLabelTextField';
import { BaseDetail } from '@/components/platform/page/BaseDetail';
import { Panel } from '@/components/platform/panel/Panel';
import { briefcaseStyles } from '@/core/theme/briefcaseStyles';
import {
  type DetailsDialogStore,
  type DialogPageProps,
  type OnError,
  pageController,
  serviceFactory,
  uiHelper,
} from '@/core/zucore';
import { RukPanelHeader } from './RukPanelHeader';

interface FrameProps {
  /** With the details store. */
  page: DialogPageProps;
  hasButtons?: boolean;
  /** Takes the place of the plain write. */
  onCommit?: () => void;
  children: ReactNode;
}

/** Stands around the content of a details dialog: the header above it, and the dialog's own Cancel and Save below. */
export const DetailsFrame = observer(function DetailsFrame({
  page,
  hasButtons = true,
  onCommit,
  children,
}: FrameProps) {
  const { commitButtonText, cancelButtonText } = page.dialogStore.dialog.view;
  return (
    <Panel markupTitle>
      <RukPanelHeader renderLogo={briefcaseStyles().renderHeaderLogo} />
      <BaseDetail
        commitButtonText={commitButtonText || undefined}
        cancelButtonText={cancelButtonText || undefined}
        markupSaveCancel={!hasButtons}
        onCommit={onCommit ?? (() => void pageController.performWrite(page))}
        onCancel={() => void pageController.performCancel(page)}
      >
        {children}
      </BaseDetail>
    </Panel>
  );
});

/** Tells only of what the user has typed. */
export function EditField({ onChangeText, ...field }: FloatingLabelTextFieldProps) {
  return <FloatingLabelTextField {...field} onChangeText={onChangeText && whenTyped(field.value, onChangeText)} />;
}

/** What is read of a details store. */
export interface PropertySource {
  getProperty: DetailsDialogStore['getProperty'];
  dialog: Pick<DetailsDialogStore['dialog'], 'propDefAtName'>;
}

/** A property as it reads, with its unsaved edit, or nothing while the store lacks it. */
export function textOf(store: PropertySource, name: string) {
  const property = store.getProperty(name);
  return property && uiHelper.formatPropertyForRead(property, store.dialog.propDefAtName(name));
}

export interface Change {
  prop: string;
  /** A text, or a picture in Base64; nothing deletes the picture. */
  changed?: string | null;
  /** Only a picture has one. */
  mimeType?: string;
}

export function applyChange(store: DetailsDialogStore, { prop, changed, mimeType }: Change, onError: OnError) {
  try {
    if (mimeType) store.setLargePropertyWithEncodedData(prop, changed, mimeType);
    else store.setPropertyValue(prop, changed);
  } catch (err) {
    const { lang } = serviceFactory;
    onError({
      title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, prop || lang.generic.unknown),
      err,
    });
  }
}
