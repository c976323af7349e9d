/*
 * Types what a dialog page receives: its two stores, and the callbacks through which it reports
 * redirections and errors.
 */
import type { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiError } from '@/core/stores/UiError';
import type { UiStore } from '@/core/stores/UiStore';
import type { Redirection } from '@/sdk';

/**
 * The keys come from the constants, so a modifier added there is allowed here too. An example is {
 * OPEN_IN_TAB: true }.
 */
export type TransitionModifiers = Partial<Record<keyof typeof constants.transitionModifiers, boolean>>;

/** Completes when the page has followed the redirection. */
export type OnTransition = (redirection: Redirection, modifiers?: TransitionModifiers) => unknown;

export type OnError = (error: UiError) => void;

export interface PageCallbacks {
  onTransition: OnTransition;
  onError: OnError;
}

export interface DialogPageProps extends PageCallbacks {
  dialogStore: DialogStore;
  uiStore: UiStore;
}
