import { BaseComponentBuilder } from '@/builders/contract';
import { FilePicker, type FilePickerProps } from '@/components/kit';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { serviceFactory } from '@/core/services/serviceFactory';
import { pickedContent } from '@/device/pickedContent';
import { LargeProperty } from '@/sdk';

const FILE_NAME = 'fileName';

/** The button that puts a file into a large property, and its name into the record's "fileName". */
export class FilePickerInputBuilder extends BaseComponentBuilder {
  override build() {
    const { label, property } = this.data;
    const isPicked = property?.value instanceof LargeProperty && Boolean(property.value.encodedData);
    return this.draw(FilePicker, {
      'aria-label': label && `${serviceFactory.lang.controls.chooseFile}: ${label}`,
      icon: isPicked ? 'file-check' : undefined,
      contextStyle: this.splitStyle().container,
      onDocumentsSelected: this.getChangeHandler() && ((outcome) => void pickedContent.prepare(this.upload(outcome))),
    });
  }

  private async upload(outcome: Parameters<NonNullable<FilePickerProps['onDocumentsSelected']>>[0]) {
    const { property, record, onValueChangeHandler, beginChoice } = this.data;
    const write = beginChoice?.() ?? onValueChangeHandler;
    try {
      if (outcome instanceof Error) throw outcome;
      const document = outcome?.[0];
      if (!document || !property?.name) return;
      write?.(property.name, await document.readBase64(), document.type);
      if (record?.propAtName(FILE_NAME)) write?.(FILE_NAME, document.name);
    } catch (error) {
      showFailure(serviceFactory.lang.controls.fileFailed, error);
    }
  }
}
