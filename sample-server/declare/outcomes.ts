import { formOf } from './builders';
import type { Content } from './Content';
import type { Details, Form, List, Outcome } from './types';

export const open = (dialog: Form | Details | List, displayHint?: string): Outcome => ({
  kind: 'dialog',
  displayHint,
  form: dialog.kind === 'form' ? dialog : formOf(dialog),
});
/** For a dialog that the client fills in by itself. */
export const openUnseen = (dialog: Details) => open(dialog, 'NO_VIEW');
export const replaceWith = (dialog: Form | Details | List): Outcome => ({ ...open(dialog), ends: true });
export const stay = (): Outcome => ({ kind: 'nothing' });
export const refresh = (): Outcome => ({ kind: 'nothing', refresh: true });
/** Leads back to the form itself, which is opened again. */
export const reopen = (): Outcome => ({ kind: 'ownForm' });
export const close = (): Outcome => ({ kind: 'nothing', ends: true });
export const browse = (url: string): Outcome => ({ kind: 'web', url });
export const download = (fileName: string, content: Content): Outcome => ({ kind: 'content', fileName, content });
