import type { Property } from '@/sdk/models/records/Property';

/** Why a save or an action has not left: it would have replaced these, which the user has not seen. */
export class NewerTexts {
  constructor(readonly texts: readonly Property[]) {}
}
