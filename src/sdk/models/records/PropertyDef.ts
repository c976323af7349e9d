/*
 * Describes a property by the fields the server sends and derives yes-or-no tests from its
 * propertyType, format and semanticType. parseValue and PropertyFormatter choose their path by
 * these tests. Several can hold at once, so the order in which a caller asks matters: an
 * unformatted percentage is also numeric and a percentage.
 */
import { withMembers } from '@/sdk/models/withMembers';
import type * as wire from '@/sdk/wire';

/** What kind of value a property holds, and what may be done with it. */
export class PropertyDef {
  readonly type: wire.PropertyDef['type'] = 'mokt.api.dialog.PropertyDef';
  upperCaseOnly = false;

  /**
   * The defaults describe a writable string without a name; fromJSON starts from them, so a
   * document need only give what differs.
   */
  constructor(
    readonly canCauseSideEffects = false,
    readonly contentType?: string,
    readonly displayLength?: number,
    readonly format?: string,
    readonly length?: number,
    readonly propertyName = '',
    /** The number of decimal places. */
    readonly scale?: number,
    readonly propertyType = 'string',
    readonly semanticType?: string,
    readonly writeAllowed = true,
    readonly writeEnabled = true,
  ) {}

  static fromJSON(this: void, json: Partial<wire.PropertyDef>) {
    return withMembers(new PropertyDef(), json);
  }

  /**
   * Both flags must be set; either one alone makes the property read-only.
   */
  get isWritable() {
    return this.writeAllowed && this.writeEnabled;
  }

  /** Documents ask by this name. */
  get isReadOnly() {
    return !this.isWritable;
  }

  get isBooleanType() {
    return this.propertyType === 'boolean';
  }

  get isIntType() {
    return this.propertyType === 'int' || this.format === 'int';
  }

  /**
   * A propertyType of "number" is numeric but not decimal, so the formatter does not fill its
   * places up to the scale.
   */
  get isDecimalType() {
    return this.propertyType === 'decimal' || this.format === 'decimal';
  }

  /**
   * Percentages and money count as numeric by their format or semanticType alone, even where
   * propertyType is still the default "string".
   */
  get isNumericType() {
    return (
      this.isIntType || this.isDecimalType || this.isPercentType || this.isMoneyType || this.propertyType === 'number'
    );
  }

  /** A number that counts nothing, such as a year or a serial number. */
  get isUnformattedNumericType() {
    // UNFORMATTED on a text property has no effect here. As it takes up the semanticType, such a
    // number can be a percentage only through its format.
    return this.isNumericType && this.semanticType === 'UNFORMATTED';
  }

  /** Its value is a share: 0.25 is 25 %. */
  get isPercentType() {
    return this.semanticType === 'PERCENT' || this.format === 'percent';
  }

  get isMoneyType() {
    return this.semanticType === 'MONEY' || this.format === 'money';
  }

  /**
   * Matches the exact format, so a "date-time" is not a date type, and at most one of the three
   * date and time tests holds.
   */
  get isDateType() {
    return this.format === 'date';
  }

  get isTimeType() {
    return this.format === 'time';
  }

  get isDateTimeType() {
    return this.format === 'date-time';
  }

  get isCodeRefType() {
    return this.format === 'code-ref';
  }

  /** True for coded values too: neither kind can be typed over as text. */
  get isObjRefType() {
    return this.format === 'object-ref' || this.isCodeRefType;
  }

  /**
   * Signatures are included, so code that handles large values gets them without asking
   * separately.
   */
  get isLargePropertyType() {
    return this.semanticType === 'LARGE_PROPERTY' || this.format === 'byte' || this.isSignatureType;
  }

  get isSignatureType() {
    return this.semanticType === 'USER_SIGNATURE';
  }

  /** A large property that is no picture. */
  get isFileMimeType() {
    // Without a contentType this is false, as it is for "image/png"; "application/pdf" makes it
    // true.
    return this.isLargePropertyType && !!this.contentType && !this.contentType.startsWith('image/');
  }

  get isNameType() {
    return this.semanticType === 'NAME';
  }

  get isTextBlock() {
    return this.semanticType === 'TEXT_BLOCK' || this.format === 'text-block';
  }

  /**
   * The formatter shows such a value as one star for each character, whatever other tests hold.
   */
  get isPasswordType() {
    return this.semanticType === 'PASSWORD' || this.format === 'password';
  }

  get isEmailType() {
    return this.semanticType === 'EMAIL' || this.format === 'email';
  }

  get isTelephoneType() {
    return this.semanticType === 'TELEPHONE' || this.format === 'telephone';
  }

  get isURLType() {
    return this.semanticType === 'URL' || this.format === 'url';
  }

  get isBarcodeType() {
    return this.semanticType === 'BARCODE' || this.format === 'barcode';
  }

  get isNFCType() {
    return this.semanticType === 'NFC' || this.format === 'nfc';
  }

  get isColorPickerType() {
    return this.semanticType === 'COLOR' || this.format === 'color';
  }
}
