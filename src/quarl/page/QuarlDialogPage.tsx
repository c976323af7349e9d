import { observer } from 'mobx-react-lite';
import type { DialogPageProps } from '@/core/DialogPageProps';
import { engine } from '../engine/engine';
import { engineComponentFactory } from '../engine/engineComponentFactory';
import { camelCasedCopyOf } from './camelCasedCopyOf';

/** Draws a dialog from its store's document. */
export const QuarlDialogPage = observer(function QuarlDialogPage(props: DialogPageProps) {
  const { dialogStore, uiStore, onTransition, onError } = props;
  const Editor = engineComponentFactory.getAbstractComponent('quarlEditor');
  return (
    <>
      {Editor && <Editor rootDialogStore={dialogStore} uiStore={uiStore} onError={onError} />}
      {engine.render(camelCasedCopyOf(dialogStore.quarlDocument), { dialogStore, uiStore, onTransition, onError })}
    </>
  );
});
