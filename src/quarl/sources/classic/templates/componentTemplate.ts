/*
 * Wraps a single component node, named by `kind`, in a growing row box and defines an empty style
 * that the node refers to.
 */
import { documentOf } from './documentOf';
import { fillingColumn } from './fillingColumn';

interface Blanks {
  id: string;
  kind: string;
  styleName: string;
  /**
   * Spread last, so it can override the box's own defaults.
   */
  boxStyle?: object;
}

/** A view that one component fills. */
export const componentTemplate = ({ id, kind, styleName, boxStyle }: Blanks) =>
  documentOf({
    view: {
      id,
      style: fillingColumn(),
      children: [
        { ref: { name: styleName, value: {} } },
        {
          box: {
            style: { 'flex-grow': 1, 'flex-shrink': 1, 'flex-direction': 'row', ...boxStyle },
            children: [{ [kind]: { style: { $ref: styleName } } }],
          },
        },
      ],
    },
  });
