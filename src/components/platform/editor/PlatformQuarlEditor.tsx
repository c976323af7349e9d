import { type ComponentType, useEffect, useState } from 'react';
import { useLatestCallback } from '@/components/kit/useLatestCallback';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { QuarlEditorProps } from '@/quarl/platform/QuarlEditorProps';
import { Log } from '@/sdk';

/** Few people ever open the editor, so it is fetched when first shown. If that fails, the next opening tries again. */
export function PlatformQuarlEditor(props: QuarlEditorProps) {
  const [loaded, setLoaded] = useState<{ EditorPane: ComponentType<QuarlEditorProps> }>();
  const giveUp = useLatestCallback((error: unknown) => {
    Log.error(error);
    serviceFactory.notify.showError(serviceFactory.lang.quarl.editor.errors.unavailable);
    props.onClose();
  });
  useEffect(() => {
    import('./EditorPane').then(setLoaded, giveUp);
  }, [giveUp]);
  return loaded ? <loaded.EditorPane {...props} /> : null;
}
