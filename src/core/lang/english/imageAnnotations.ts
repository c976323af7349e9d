export const imageAnnotations = {
  draw: 'Draw',
  pan: 'Pan',
  moveText: 'Move text',
  textOptionsTitle: 'Text Options',
  lineOptionsTitle: 'Line Options',
  saveFailed: 'The picture could not be saved. Try again, or cancel.',
  unreadable: 'This picture cannot be shown.',
  emptySignature: { title: 'Signature Save', message: 'You must draw a signature before you may save.' },
  tools: {
    pen: 'Pen',
    arrange: 'Arrange texts',
    addText: 'Add text',
    undo: 'Undo',
    redo: 'Redo',
    clear: 'Clear',
    options: 'Options',
  },
};
