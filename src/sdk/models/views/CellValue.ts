import type * as wire from '@/sdk/wire';

/** One thing in a cell of a details view: a label, a substitution, a line break or, as `AttributeCellValue`, a property. */
export class CellValue {
  type = '';
  /** The text of a label. */
  value?: string;
  style?: wire.CellStyle;

  get isHeading1Style() {
    return this.style === 'HEADING_1';
  }

  get isHeading2Style() {
    return this.style === 'HEADING_2';
  }

  get isHeading3Style() {
    return this.style === 'HEADING_3';
  }

  get isHeading4Style() {
    return this.style === 'HEADING_4';
  }

  get isSectionHeadingStyle() {
    return this.style === 'SECTION_HEADING';
  }
}
