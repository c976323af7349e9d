/*
 * Gives a page the ref for its canvas and two ways to leave it, which share one flag so that
 * whichever comes first shuts out the other. Saving reads the canvas as a data URI, splits it into
 * type and content and hands both to the caller. While mounted, the hook also counts as one
 * drawing in the UI store.
 */
import { useEffect, useRef, useState } from 'react';
import type { DrawingCanvasHandle } from '@/builders/images/canvas/DrawingCanvas';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { alert } from '@/device/alert';
import type { SavedImage } from './SavedImage';

export interface OutcomeProps {
  onSave?: (image: SavedImage) => void;
  onCancel?: () => void;
}

/** Ends a page with a canvas once, by saving or by cancelling. After a save that failed, both are open again. */
export function useOutcome({ onSave, onCancel }: OutcomeProps) {
  const canvas = useRef<DrawingCanvasHandle>(null);
  // A ref changes at once, where state would still show its old value to a second tap that comes
  // before the next render.
  const alreadySavedOrCanceled = useRef(false);
  const [isSaving, setIsSaving] = useState(false);

  useEffect(() => {
    rootStore.uiStore.countDrawings(1);
    return () => rootStore.uiStore.countDrawings(-1);
  }, []);

  async function save() {
    if (alreadySavedOrCanceled.current || !canvas.current) return;
    alreadySavedOrCanceled.current = true;
    setIsSaving(true);
    try {
      const uri = await canvas.current.saveCompositeBinaryImage();
      // "data:image/png;base64,AAAA" gives the type "image/png" and the data "AAAA". With nothing
      // after the marker, the data becomes null.
      const [mimeType = '', data] = uri.replace('data:', '').split(';base64,');
      onSave?.({ data: data || null, mimeType });
    } catch {
      alreadySavedOrCanceled.current = false;
      const { generic, imageAnnotations } = serviceFactory.lang;
      void alert.show(generic.error, imageAnnotations.saveFailed);
    } finally {
      setIsSaving(false);
    }
  }

  function cancel() {
    if (alreadySavedOrCanceled.current) return;
    alreadySavedOrCanceled.current = true;
    onCancel?.();
  }

  return { canvas, isSaving, save, cancel };
}
