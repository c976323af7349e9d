import type { TextStyle, ViewStyle } from 'react-native';
import { BaseComponentBuilder, folvoCellOf } from '@/builders/contract';
import { TextLabel } from '@/components/kit';
import { ThemedTextLabel } from '@/components/platform/themed/ThemedTextLabel';
import { annotationHelper } from '@/core/annotationHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import { isWholeFont } from '@/core/theme/isWholeFont';
import { uiHelper } from '@/core/uiHelper';
import { browserStyle } from '@/device/browserStyle';
import { type CellValue, TypeNames } from '@/sdk';

type LabelStyles = Readonly<{ container: Readonly<ViewStyle>; text: Readonly<TextStyle> }>;

const knownStyles = { ofTexts: new WeakMap<object, LabelStyles>(), ofNumbers: new WeakMap<object, LabelStyles>() };

/** A property as text to read, in the looks that its cell and the server's annotations ask for. */
export class TextLabelBuilder extends BaseComponentBuilder {
  override build() {
    const props = this.buildProps();
    // Lists and forms give one of the theme's fonts. The theme then has nothing to add, and need not be observed again.
    return this.draw(isWholeFont(props.contextStyles.text) ? TextLabel : ThemedTextLabel, props);
  }

  protected buildProps() {
    const { isReadMode, enabledAnnotations = 'none', record, property } = this.data;
    let contextStyles = this.getStyles();
    let children = this.getText();

    if (isReadMode && enabledAnnotations !== 'none' && (property?.annotations?.length || record?.annotations.length)) {
      children = annotationHelper.getOverrideText(record, property, children);
      if (children) contextStyles = { ...contextStyles, text: this.annotate(contextStyles.text) };
    }
    return { children, contextStyles, numberOfLines: this.numberOfLines };
  }

  /** Labels that have nothing but the same style get the same objects, so that what follows is worked out once. */
  private getStyles() {
    const { style, contextStyles } = this.props;
    const cellStyle = this.data.viewDef && cellStyleOf(this.data.viewDef);
    if (!style || contextStyles || cellStyle) return this.workOutStyles(cellStyle);
    const known = this.isNumberInTable() ? knownStyles.ofNumbers : knownStyles.ofTexts;
    if (!known.has(style)) known.set(style, this.workOutStyles());
    return known.get(style)!;
  }

  private workOutStyles(cellStyle?: TextStyle): LabelStyles {
    const { contextStyles } = this.props;
    const { container, text } = this.splitStyle();
    Object.assign(text, cellStyle, contextStyles?.text);
    if (this.isNumberInTable()) container.alignItems = 'flex-end';
    const inCell = folvoCellOf(this.props)?.label;
    Object.assign(text, inCell);
    Object.assign(container, inCell);
    // A browser shows bars for "scroll" even where the text fits.
    if (container.overflow === 'scroll') Object.assign(container, browserStyle({ overflow: 'auto' }));
    return { ...contextStyles, container, text };
  }

  /** A text that scrolls is never cut. */
  private get numberOfLines() {
    const { numberOfLines, overflow } = this.props.style ?? {};
    if (numberOfLines) return ['scroll', 'auto'].includes(overflow ?? '') ? undefined : numberOfLines;
    if (this.data.viewType !== TypeNames.ListTypeName) return undefined;
    return this.data.isCompactView ? 3 : 2;
  }

  protected isNumberInTable() {
    const { viewType, isCompactView, propDef } = this.data;
    return viewType === TypeNames.ListTypeName && !isCompactView && (propDef?.isNumericType || propDef?.isDecimalType);
  }

  private getText() {
    const { property, propDef, viewDef } = this.data;
    if (propDef?.isBooleanType) return serviceFactory.lang.generic[uiHelper.parse(property, propDef) ? 'yes' : 'no'];
    const cellText = viewDef?.value;
    return cellText && typeof cellText !== 'object' ? cellText : uiHelper.formatPropertyForRead(property, propDef);
  }

  private annotate(style: TextStyle) {
    const { record, property, enabledAnnotations } = this.data;
    // In a list the row shows the record's background.
    const backgroundColor = annotationHelper.getBackgroundColor(enabledAnnotations === 'all' ? record : null, property);
    return annotationHelper.getAsStyle(record, property, backgroundColor ? { ...style, backgroundColor } : style);
  }
}

function cellStyleOf(cell: Partial<CellValue>): TextStyle | undefined {
  if (cell.isSectionHeadingStyle || cell.isHeading4Style) return heading(16);
  if (cell.isHeading3Style) return heading(20);
  if (cell.isHeading2Style) return heading(24);
  if (cell.isHeading1Style) return heading(32);
  return typeof cell.style === 'object' ? cell.style : undefined;
}

const heading = (fontSize: number): TextStyle => ({ fontWeight: 'bold', fontSize });
