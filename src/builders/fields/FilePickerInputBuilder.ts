/*
 * Lets the user choose a file and writes its content, then its name, into the record. The picker
 * gets a starting function only if there is a change handler. That function settles who receives
 * the values and returns the callback for the outcome; the upload then runs behind it, and its
 * failures end in one message.
 */
import { BaseComponentBuilder, type DialogProps } from '@/builders/contract';
import { FilePicker, type FilePickerProps } from '@/components/kit';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { serviceFactory } from '@/core/services/serviceFactory';
import { pickedContent } from '@/device/pickedContent';
import { LargeProperty } from '@/sdk';

const FILE_NAME = 'fileName';

type Outcome = Parameters<NonNullable<FilePickerProps['onDocumentsSelected']>>[0];

/** The button that puts a file into a large property, and its name into the record's "fileName". */
export class FilePickerInputBuilder extends BaseComponentBuilder {
  override build() {
    const { label, property } = this.data;
    const isPicked = property?.value instanceof LargeProperty && Boolean(property.value.encodedData);
    return this.draw(FilePicker, {
      'aria-label': label && `${serviceFactory.lang.controls.chooseFile}: ${label}`,
      icon: isPicked ? 'file-check' : undefined,
      contextStyle: this.splitStyle().container,
      beginChoice: this.getChangeHandler() && (() => this.beginUpload()),
    });
  }

  private beginUpload(): FilePickerProps['onDocumentsSelected'] {
    // The writer is fetched when the choice begins, not when the outcome arrives; without one from
    // beginChoice the ordinary value handler serves.
    const write = this.data.beginChoice?.() ?? this.data.onValueChangeHandler;
    return (outcome) =>
      void pickedContent
        .prepare(this.upload(outcome, write))
        .catch((error: unknown) => showFailure(serviceFactory.lang.controls.fileFailed, error));
  }

  private async upload(outcome: Outcome, write: DialogProps['onValueChangeHandler']) {
    const { property, record } = this.data;
    // Thrown on so that a failed choice meets the same catch as a failed read.
    if (outcome instanceof Error) throw outcome;
    const document = outcome?.[0];
    // An outcome without a document ends here silently and writes nothing.
    if (!document || !property?.name) return;
    write?.(property.name, await document.readBase64(), document.type);
    // The name follows the awaited content, so a read that fails leaves both untouched.
    if (record?.propAtName(FILE_NAME)) write?.(FILE_NAME, document.name);
  }
}
