/*
 * Places a control in its cell and gives it the styles that controls share. The getters read the
 * markup afresh from the element, the cell's size and the form's context, and `place` and `styles`
 * combine what they give. A converter calls `asProperty` for a bound field or `boxAround` for
 * another node, passing its own styles, which are spread last and so win over the shared ones.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import { box } from '@/quarl/sources/folvo/box';
import type { ConversionContext, Size } from '@/quarl/sources/folvo/ConversionContext';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';

/** What a kind of control lays over the styles that all controls have. */
export interface OwnStyles {
  box?: object;
  style?: object;
  xStyle?: object;
}

/** What all controls share: a box at their place in the cell, which holds one node in their font. */
export class FolvoControl {
  constructor(
    readonly element: FolvoElement,
    private readonly cell: Size,
    readonly context: ConversionContext,
  ) {}

  get binding() {
    return this.element.valueAt('Binding');
  }

  /**
   * One line unless the markup says otherwise. A 0 is kept here, and `styles` then leaves the
   * limit out.
   */
  get numberOfLines() {
    return this.element.floatAt('NumberOfLines') ?? 1;
  }

  /**
   * An id the form does not define gives no size, not a default.
   */
  get fontSize() {
    const size = this.context.fontSizes.get(this.element.valueAt('Design/Font/Id') ?? '');
    return size === undefined ? undefined : adjustFontSize(size);
  }

  /**
   * `TextAlignment` wins over the design's justification, whose 'none' means no alignment.
   */
  get textAlignment() {
    const justification = this.element.valueAt('Design/HorizontalJustification')?.toLowerCase();
    return (
      this.element.valueAt('TextAlignment')?.toLowerCase() ?? (justification === 'none' ? undefined : justification)
    );
  }

  /**
   * Along a side that fills the parent, the origin is ignored and both paddings are cut off: 200
   * wide with 2 and 2 gives left 2 and width 196. Otherwise the padding just shifts the origin,
   * and the size stays as given or falls back to the cell's.
   */
  get place() {
    const { element, cell } = this;
    const { origin, padding } = element;
    const fillsWidth = element.fillsParent('Width');
    const fillsHeight = element.fillsParent('Height');
    return {
      top: (fillsHeight ? 0 : origin.top) + padding.top,
      left: (fillsWidth ? 0 : origin.left) + padding.left,
      width: fillsWidth
        ? cell.width - (padding.left + padding.right)
        : (element.floatAt('Layout/Size/Width') ?? cell.width),
      height: fillsHeight
        ? cell.height - (padding.top + padding.bottom)
        : (element.floatAt('Layout/Size/Height') ?? cell.height),
    };
  }

  get container() {
    const { textAlignment } = this;
    return { folvoId: 'property', justifyContent: textAlignment && getAlignment(textAlignment) };
  }

  /** The control's box around the node of its bound property. */
  asProperty(own: OwnStyles, name = this.binding) {
    return this.boxAround({ property: { name, ...this.styles(own) } }, own);
  }

  boxAround(node: QuarlNodeData, own: OwnStyles) {
    const alignItems = this.numberOfLines === 1 ? 'center' : undefined;
    const style = { position: 'absolute', ...this.place, overflow: 'hidden', flexDirection: 'row', alignItems };
    return box({ ...style, ...own.box }, [node]);
  }

  styles(own: OwnStyles) {
    const { element, numberOfLines } = this;
    return {
      style: {
        display: 'flex',
        flexGrow: 1,
        flexDirection: 'row',
        color: element.color('TextColor') ?? 'black',
        fontSize: this.fontSize,
        fontFamily: 'arial',
        whiteSpace: numberOfLines > 1 ? 'pre-wrap' : 'nowrap',
        overflow: 'visible',
        fontWeight: element.has('Bold') ? 'bold' : undefined,
        fontStyle: element.has('Italic') ? 'italic' : undefined,
        textAlign: this.textAlignment,
        numberOfLines: numberOfLines || undefined,
        ...own.style,
      },
      xStyle: { layout: {}, container: this.container, ...own.xStyle },
    };
  }
}

/** Arial draws larger here than in the designer, except at the middle sizes. */
function adjustFontSize(size: number) {
  // 9 gives 7.65, sizes from 10 to below 15 stay, and 15 gives 14.25.
  if (size < 10) return size * 0.85;
  return size < 15 ? size : size * 0.95;
}

function getAlignment(alignment: string) {
  if (alignment === 'left') return 'flex-start';
  return alignment === 'right' ? 'flex-end' : alignment;
}
