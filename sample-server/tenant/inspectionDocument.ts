/*
 * Describes the layout of the inspection dialog as plain JSON: a scrolling box with the labelled
 * properties, and below it a row of buttons that stays in view. Small functions build the pieces
 * that repeat, and the constants hold the styles for pictures and signature. Properties and
 * actions appear by name only, so the names must agree with the dialog that uses this document.
 */
import type { Json } from '../../src/sdk/wire';

type Style = Record<string, Json>;

/**
 * The label and the value take the same property name, which must be a key of the dialog's fields.
 */
const labelled = (name: string, xStyle: Style = {}): Json => ({
  box: {
    style: { gap: 6 },
    children: [{ label: { 'property-name': name } }, { property: { name, 'x-style': xStyle } }],
  },
});

/**
 * The given style is spread last and wins: the button row's gap of 10 replaces the 16.
 */
const row = (children: Json[], style?: Style): Json => ({
  box: { style: { 'flex-direction': 'row', 'flex-wrap': 'wrap', gap: 16, ...style }, children },
});

const button = (id: string, buttonType = 'primary'): Json => ({
  action: { id, type: 'button', 'x-style': { buttonType, button: { minWidth: 96 } } },
});

/**
 * Spread into the image style of both photos and signature, so one change alters all three
 * borders.
 */
const frame = { borderWidth: 1, borderRadius: 8, borderColor: '#D0D4D8' };
const icon = { opacity: 0.35, fontSize: 96, padding: 16 };
/**
 * A size of 172 by 129 is 4 to 3; "cover" fills it and crops a picture of another shape.
 */
const photo = {
  image: { imageSize: '172,129', resizeMode: 'cover', ...frame },
  icon,
  actionOverrides: { display: 'true' },
};
const signature = {
  image: { width: 258, height: 129, ...frame },
  icon,
  signatureStyle: { lineColor: 'navy', lineThickness: 4 },
};

/** Shows how a document sizes pictures, offers "Display Image" and sets up the pen of a signature. */
export const inspectionDocument: Json = {
  quarl: {
    version: '1.0.0',
    children: [
      {
        view: {
          id: 'Inspection',
          style: { flex: 1 },
          children: [
            {
              box: {
                scroll: 'vertical',
                style: { flex: 1 },
                'scroll-content-style': { padding: 16, gap: 16 },
                children: [
                  labelled('subject'),
                  labelled('date'),
                  labelled('finding'),
                  row([labelled('photo', photo), labelled('closeUp', photo), labelled('signature', signature)]),
                ],
              },
            },
            row([button('#edit'), button('#cancel', 'secondary'), button('#save')], { gap: 10, padding: 10 }),
          ],
        },
      },
    ],
  },
};
