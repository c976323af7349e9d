/*
 * Draws the content of a form in the box container, while a MobX autorun keeps the controls
 * computed by formControlsOf in the UI store under the dialog's id. A change to observable data
 * read in that computation stores a fresh set, without this component having to draw again.
 */
import { autorun } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useContext, useLayoutEffect } from 'react';
import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { FocusPlace } from '@/device/focus/FocusPlace';
import { EngineContext } from '@/quarl/engine/EngineContext';
import { formControlsOf } from './formControlsOf';
import type { PageBodyProps } from './PageBodyProps';
import { ViewContainer } from './ViewContainer';

/** Shows a form, and publishes its menus and its choice of views for the header of the page. */
export const FormDialogView = observer(function FormDialogView({
  dialogStore,
  style,
  ...attributes
}: PageBodyProps<FormDialogStore>) {
  const { quarlStore, onTransition, onError } = useContext(EngineContext);
  const { uiStore } = quarlStore;

  // Autorun runs once immediately, so the controls are stored within the layout phase. Its
  // disposer is returned as the cleanup and ends the updates on unmount or before a rerun with
  // other dependencies.
  useLayoutEffect(
    () =>
      autorun(() => {
        const controls = formControlsOf(dialogStore, { uiStore, onTransition, onError });
        uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.FORM_CONTROLS_PROPS, controls, false);
      }),
    [dialogStore, uiStore, onTransition, onError],
  );

  return (
    <>
      <FocusPlace content={dialogStore.expandedDialogId} />
      <ViewContainer {...attributes} style={BuildGlobals.isPUM() ? [launcherBackground(), style] : style} />
    </>
  );
});

/**
 * A function, so that the theme is read during each drawing. The caller's style comes later in the
 * array and wins.
 */
const launcherBackground = () => ({
  backgroundColor: rootStore.themeStore.getSanitizedTheme().workbenchLauncherBackgroundColor,
});
