/*
 * Builds the finished document around the converted pages: the sheet stands in a centring box,
 * this in a scrolling box, and the footer follows outside it, so the buttons do not scroll with
 * the form. Font sizes are read first, because controls look them up through the context while the
 * pages are converted. The size of the pages then sets that of the sheet and the least size of the
 * zooming box.
 */
import type { QuarlTree } from '@/quarl/document/types';
import { box } from '@/quarl/sources/folvo/box';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';
import { convertPages } from './convertPages';
import { formFooter } from './formFooter';

const column = { display: 'flex', flexDirection: 'column' };
const flexibleColumn = { ...column, flexGrow: 1, flexShrink: 1 };

/** The form at its designed size, in a box that scrolls and zooms, with its buttons below. */
export function convertForm(form: FolvoElement, viewId: string, isPUM: boolean): QuarlTree {
  if (form.name !== 'Form') throw new Error(`The root element is ${form.name}, not Form`);
  const { width, height, nodes } = convertPages(form, { fontSizes: readFontSizes(form), isPUM });

  const backgroundColor = form.color('BackgroundColor');
  const sheet = box({ folvoId: 'form', ...column, width, height, position: 'relative', backgroundColor }, nodes);
  const centering = box({ folvoId: 'centering', ...flexibleColumn, alignItems: 'center', minWidth: width }, [sheet]);
  // A scale the form does not give is undefined here and is dropped by `perform`.
  const zooming = {
    overflow: 'scroll',
    minWidth: width,
    minHeight: height,
    defaultScale: form.floatAt('Scale/Default'),
    minimumScale: form.floatAt('Scale/Minimum'),
    maximumScale: form.floatAt('Scale/Maximum'),
  };
  const scrolling = {
    style: { folvoId: 'scrolling', ...flexibleColumn, ...(isPUM ? { overflow: 'auto' } : zooming) },
    zoom: true,
    children: [centering],
  };
  const footer = box({ folvoId: 'footer', ...column }, [formFooter(form.isTrue('HideSaveCancelButtons'))]);
  const view = {
    id: viewId,
    style: { folvoId: 'view', ...flexibleColumn, overflow: 'hidden' },
    children: [{ box: scrolling }, footer],
  };
  return { quarl: { version: '1.0.0', children: [{ view }] } };
}

/**
 * A repeated id keeps its last size; a font without an id is skipped.
 */
function readFontSizes(form: FolvoElement) {
  const sizes = new Map<string, number | undefined>();
  for (const font of form.elementsAt('Design/Font')) {
    const id = font.valueAt('Id');
    if (id) sizes.set(id, font.floatAt('Size'));
  }
  return sizes;
}
