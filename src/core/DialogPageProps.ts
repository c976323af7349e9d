/*
 * Types what a dialog page gets from its host: two stores to work on, and two callbacks through
 * which it hands back a redirection or an error.
 */
import type { Redirection } from '@/sdk';
import type { constants } from './constants';
import type { DialogStore } from './stores/dialogs/DialogStore';
import type { UiError } from './stores/UiError';
import type { UiStore } from './stores/UiStore';

/**
 * The keys follow constants.transitionModifiers, and each may be left out.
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
