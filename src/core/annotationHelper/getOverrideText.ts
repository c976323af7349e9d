import type { Annotated } from './Annotated';

/** The text to show in place of the value. An empty override counts: it hides the value. */
export const getOverrideText = <Text>(record: Annotated, property: Annotated, defaultText: Text) =>
  property?.overrideText ?? record?.overrideText ?? defaultText;
