/**
 * Lays out a list for counting stock as plain Quarl data. The row template puts the number above
 * the name in the column that stretches, and gives shelf and stock fixed widths of 96 and 80 with
 * read mode off, so they take input. The document sets that row in a list without item taps, above
 * a box with the save button. The property names must match the fields of the list that uses the
 * document.
 */
const row = {
  box: {
    style: {
      'flex-direction': 'row',
      'align-items': 'center',
      gap: 16,
      'padding-horizontal': 16,
      'padding-vertical': 10,
      'border-bottom-width': 1,
      'border-color': '#E3E7EC',
    },
    children: [
      {
        box: {
          style: { flex: 1, gap: 2 },
          children: [
            { property: { name: 'number', style: { 'font-weight': 'bold' } } },
            { property: { name: 'name' } },
          ],
        },
      },
      { box: { style: { width: 96 }, children: [{ property: { name: 'shelf', 'is-read-mode': false } }] } },
      { box: { style: { width: 80 }, children: [{ property: { name: 'stock', 'is-read-mode': false } }] } },
    ],
  },
};

/** A list whose shelves and stocks are typed into the rows, and saved all at once. */
export const stockCountDocument = {
  quarl: {
    version: '1.0.0',
    children: [
      {
        view: {
          id: 'StockCount',
          style: { flex: 1 },
          children: [
            {
              list: { type: 'default', style: { flex: 1 }, 'x-style': { 'disable-item-taps': true }, children: [row] },
            },
            {
              box: {
                style: { 'align-items': 'flex-end', padding: 12 },
                children: [{ action: { id: '#save', type: 'button' } }],
              },
            },
          ],
        },
      },
    ],
  },
};
