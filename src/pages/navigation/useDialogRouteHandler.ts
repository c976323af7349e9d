import { useEffect, useMemo } from 'react';
import { DialogRouteHandler } from './DialogRouteHandler';
import type { Navigator } from './Navigator';

/** The `onTransition` and `onError` of a page. Without a dialog id, every error goes to the workbench page. */
export function useDialogRouteHandler({ navigator, dialogId }: { navigator: Navigator; dialogId?: string }) {
  const handler = useMemo(() => new DialogRouteHandler(navigator, dialogId), [navigator, dialogId]);
  useEffect(() => handler.attach(), [handler]);
  const { handleTransition, handleLaunch, handleError } = handler;
  return { handleTransition, handleLaunch, handleError };
}
