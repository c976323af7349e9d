/*
 * Hands the camel-cased copy of the store's document to the engine, together with the stores and
 * callbacks that the nodes need. As an observer it draws again when observable values that it read
 * while drawing change.
 */
import { observer } from 'mobx-react-lite';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { engine } from '@/quarl/engine/engine';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { camelCasedCopyOf } from './camelCasedCopyOf';

/** Draws a dialog from its store's document. */
export const QuarlDialogPage = observer(function QuarlDialogPage(props: DialogPageProps) {
  const { dialogStore, uiStore, onTransition, onError } = props;
  // The lookup may give nothing, in which case the dialog is drawn without an editor.
  const Editor = engineComponentFactory.getAbstractComponent('quarlEditor');
  return (
    <>
      {Editor && <Editor rootDialogStore={dialogStore} uiStore={uiStore} onError={onError} />}
      {engine.render(camelCasedCopyOf(dialogStore.quarlDocument), { dialogStore, uiStore, onTransition, onError })}
    </>
  );
});
