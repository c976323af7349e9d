import { bareStyles } from './bareStyles';
import { ownSheet } from './ownSheet';

const LEAF = 'plain-leaf';
const NEEDS_LAYER = /"(position|top|right|bottom|left|start|end|inset\w*|zIndex|opacity|transform|filter)":/;

// A browser paints every layer over whatever is none, but a phone paints a view over all that stand before it.
ownSheet.add(`:where(:not(.${LEAF}) ~ .${LEAF})`, bareStyles.layer);

/** The form in which the library's styles name their classes. */
const leaf = { $$css: true, [LEAF]: LEAF };

/**
 * What an element that holds nothing but text needs beneath the style of this content. It is a layer only where that
 * can be seen, for a browser goes through all layers at each frame of a scroll, and most elements are such leaves.
 */
export const leafBaseOf = (content: string) => (NEEDS_LAYER.test(content) ? bareStyles.layer : leaf);
