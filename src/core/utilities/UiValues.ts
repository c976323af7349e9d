/** What the helpers need of the UI store. */
export interface UiValues {
  getValueForUIObject(uiObjectId: string, key: string): unknown;
  setValueForUIObject(uiObjectId: string, key: string, value: unknown): void;
  removeValueForUIObject(uiObjectId: string, key: string): void;
}

/** A dialog store, as far as it names the UI object of its dialog. */
export interface DialogOwner {
  dialog: { id: string };
}
