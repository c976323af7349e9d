import { editActions } from '@/quarl/sources/editActions';

/** Edit, Save and Cancel, each shown in its mode. The box needs the style's reference in the same document. */
export const editButtons = {
  style: () => ({ ref: { name: 'button_style', value: { button: { 'margin-left': 2, 'margin-right': 2 } } } }),

  box: () => ({
    box: {
      style: { 'flex-direction': 'column' },
      children: [
        editActions.edit(buttonStyle()),
        {
          box: {
            style: { 'flex-direction': 'row' },
            children: [editActions.save(halfOfTheRow()), editActions.cancel(halfOfTheRow())],
          },
        },
      ],
    },
  }),
};

const buttonStyle = () => ({ $ref: 'button_style' });

/** Save and Cancel together fill the place of Edit. */
const halfOfTheRow = () => ({ ...buttonStyle(), button: { flex: 1, 'margin-left': 2, 'margin-right': 2 } });
