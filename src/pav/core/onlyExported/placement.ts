export type Horizontal = 'left' | 'right';
export type Vertical = 'top' | 'bottom';

/** The popup's named edges are laid on the target's named edges. */
export interface Anchors {
  popupHorizontal?: Horizontal;
  popupVertical?: Vertical;
  targetHorizontal?: Horizontal;
  targetVertical?: Vertical;
}

/** The empty text stands for none. */
type Pixels = number | '';

type Placement = Record<'bottom' | 'height' | 'left' | 'right' | 'top' | 'width', Pixels>;

export interface PlacementOptions extends Anchors {
  desiredHeight?: Pixels;
  desiredWidth?: Pixels;
  popupEl: HTMLElement;
  targetEl: HTMLElement;
  _getStyleOverride?: (options: PlacementOptions) => Partial<Placement>;
}

/** Lays a popup against its target. Nothing is shifted to stay in the window. */
export function snap(options: PlacementOptions) {
  const { desiredHeight = '', desiredWidth = '', popupEl, _getStyleOverride = getStyle } = options;
  // The popup is measured at the size that it is to have.
  Object.assign(popupEl.style, { height: toCss(desiredHeight), position: 'absolute', width: toCss(desiredWidth) });
  for (const [name, value] of Object.entries(_getStyleOverride(options)))
    Object.assign(popupEl.style, { [name]: toCss(value) });
}

const toCss = (value: Pixels) => (value === '' ? '' : `${value}px`);

export function getStyle(options: PlacementOptions): Placement {
  checkAnchors(options);
  return {
    bottom: getBottom(options),
    height: getHeight(options),
    left: getLeft(options),
    right: getRight(options),
    top: getTop(options),
    width: getWidth(options),
  };
}

const allowedAnchors = [
  ['popupHorizontal', ['left', 'right']],
  ['popupVertical', ['bottom', 'top']],
  ['targetHorizontal', ['left', 'right']],
  ['targetVertical', ['bottom', 'top']],
] as const;

function checkAnchors(anchors: Anchors) {
  for (const [name, [one, other]] of allowedAnchors)
    if (![one, other].includes(anchors[name] ?? one))
      throw new Error(`Invalid value for ${name}. Expected one of ["${one}", "${other}"].`);
}

export const getBottom = (_options: PlacementOptions): Pixels => '';
export const getRight = (_options: PlacementOptions): Pixels => '';
export const getHeight = ({ desiredHeight = '' }: PlacementOptions) => desiredHeight;
export const getWidth = ({ desiredWidth = '' }: PlacementOptions) => desiredWidth;

export function getLeft({ popupEl, popupHorizontal, targetEl, targetHorizontal }: PlacementOptions) {
  const edge = targetEl.getBoundingClientRect()[targetHorizontal ?? 'left'] - originOf(popupEl).left;
  return popupHorizontal === 'right' ? edge - popupEl.getBoundingClientRect().width : edge;
}

export function getTop({ popupEl, popupVertical, targetEl, targetVertical }: PlacementOptions) {
  const edge = targetEl.getBoundingClientRect()[targetVertical ?? 'top'] - originOf(popupEl).top;
  return popupVertical === 'bottom' ? edge - popupEl.getBoundingClientRect().height : edge;
}

/** Where in the window the `left` and `top` of an absolute element count from. */
function originOf({ offsetParent: parent, ownerDocument: { body, defaultView } }: HTMLElement) {
  // The body is named as the offset parent also while it is not positioned, and then the page's corner counts.
  if (!parent || (parent === body && defaultView?.getComputedStyle(body).position === 'static'))
    return { left: -(defaultView?.scrollX ?? 0), top: -(defaultView?.scrollY ?? 0) };
  const { left, top } = parent.getBoundingClientRect();
  return { left: left + parent.clientLeft - parent.scrollLeft, top: top + parent.clientTop - parent.scrollTop };
}
