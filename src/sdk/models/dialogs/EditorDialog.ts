import type { Property } from '@/sdk/models/records/Property';
import { Record } from '@/sdk/models/records/Record';
import { typedByDefinitions } from '@/sdk/models/records/typedByDefinitions';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { Dialog } from './Dialog';
import { Draft } from './Draft';

/** A dialog with one record, or a form. Edits outlast every read and every failure, until a save or "Cancel" succeeds. */
export class EditorDialog extends Dialog {
  override type: string = TypeNames.EditorDialogTypeName;
  #draft = new Draft();

  /** As last read; without properties before the first read. */
  get record() {
    return this.buffer.record;
  }

  /** The record with the unsaved edits. */
  get buffer() {
    return this.#draft.buffer;
  }

  override continueFrom(previous: Dialog) {
    super.continueFrom(previous);
    if (previous instanceof EditorDialog) this.#draft = previous.#draft;
  }

  override discardEdits() {
    super.discardEdits();
    this.#draft.close();
  }

  /** A typed text becomes a value of the property's type. */
  setPropertyValue(propertyName: string, value: PropertyValue) {
    const edit = this.toEdit(propertyName, value, this.buffer);
    this.buffer.setValue(propertyName, edit.value, edit.format);
  }

  async read(): Promise<void> {
    const round = this.#draft.round;
    const noteRead = this.beginRead();
    const take = this.#draft.beginRead();
    const record = await this.api.getRecord(...this.address);
    if (this.isDestroyed) return;
    // Asked for before a save, the record may lack what was saved.
    if (round !== this.#draft.round) return this.read();
    take(typedByDefinitions(record, this.recordDef));
    noteRead();
  }

  /** Completes with a redirection, with the dialog's next model, or with nothing. */
  async write() {
    const { edits } = this.buffer;
    const record = this.toWireRecord(this.propertiesToWrite());
    await this.writeLargeProperties(edits);
    const answer = await this.api.putRecord(...this.address, record);
    this.#draft.close(edits);
    return this.follow(answer);
  }

  /** The action carries the unsaved edits, and they stay unsaved. */
  override async performMenuActionWithId(actionId: string, targets?: readonly wire.ActionTarget[] | null) {
    if (this.view.type === TypeNames.FormTypeName) return super.performMenuActionWithId(actionId, targets);
    const pendingWrites = this.pendingWrites();
    await this.writeLargeProperties(this.buffer.edits);
    return this.performAction(actionId, targets?.length ? { targets: [...targets], pendingWrites } : { pendingWrites });
  }

  /** An answer or failure that comes after the dialog was saved, cancelled or closed changes nothing. */
  async processSideEffects(propertyName: string, value: PropertyValue) {
    if (this.isDestroyed) return;
    const round = this.#draft.round;
    const changed = this.toEdit(propertyName, value);
    const take = this.#draft.beginSideEffects();
    try {
      if (this.isLarge(changed)) await this.writeLargeProperties([changed]);
      const { record, recordDef } = await this.api.propertyChange(...this.address, propertyName, {
        propertyValue: this.isLarge(changed) ? null : changed.toJSON().value,
        pendingWrites: this.pendingWrites(),
        type: TypeNames.SideEffectsParameters,
      });
      if (round !== this.#draft.round || !record) return;
      const definitions = recordDef ?? this.recordDef;
      if (take(typedByDefinitions(record, definitions), definitions)) this.recordDef = definitions;
    } catch (error) {
      if (round === this.#draft.round) throw error;
    }
  }

  /** Only the edits, so that a save never undoes what somebody else changed in another field. */
  protected propertiesToWrite(): readonly Property[] {
    return this.buffer.edits;
  }

  protected override pendingWrites() {
    return this.toWireRecord(this.buffer.edits);
  }

  protected override shownValueOf(propertyName: string) {
    return this.buffer.propAtName(propertyName)?.value;
  }

  private toWireRecord(properties: readonly Property[]) {
    const { id, dialogName = this.dialogName, dialogAlias = this.dialogAlias } = this.record;
    const small = properties.filter((property) => !this.isLarge(property));
    return new Record(id || (this.recordId ?? ''), small, [], dialogName, dialogAlias).toJSON();
  }
}
