/*
 * Chooses by view type the generator that turns a dialog into a Quarl document. Details, lists and
 * forms have generators of their own; the remaining types share one template and differ in node,
 * style name and box style. A details or list dialog whose alias contains the viewer marker is
 * drawn as a viz instead.
 */
import { constants } from '@/core/constants';
import type { QuarlTree } from '@/quarl/document/types';
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import { type Dialog, TypeNames } from '@/sdk';
import { generateDetails } from './generateDetails';
import { generateForm } from './generateForm';
import { generateList } from './generateList';
import { componentTemplate } from './templates/componentTemplate';

type Generator = (dialog: Dialog) => QuarlTree;

/** The built-in document of each view type. Templates are functions, so each document is new without being copied. */
export const classicTranspiler = {
  hasTemplateFor: (viewType: string) => generators.has(viewType),

  generateQuarl(dialog: Dialog) {
    const generate = generators.get(dialog.view.type);
    // `hasTemplateFor` reads the same map, so a caller that asks it first does not run into this
    // error.
    if (!generate) throw new Error(`No transpiler found for view type ${dialog.view.type}`);
    return isMarkedAsViewer(dialog) ? generateViz(dialog) : generate(dialog);
  },
};

const isMarkedAsViewer = ({ dialogAlias, view }: Dialog) =>
  (view.type === TypeNames.DetailsTypeName || view.type === TypeNames.ListTypeName) &&
  dialogAlias?.includes(constants.viz.legacyAliasMarker);

function singleComponent(kind: string, styleName: string, boxStyle?: object): Generator {
  return (dialog) => componentTemplate({ id: viewIdOf(dialog), kind, styleName, boxStyle });
}

/**
 * One shared object is enough, because the template spreads it into a new box style each time.
 */
const SCROLLS_SIDEWAYS = { 'overflow-x': 'auto' };
/**
 * Has to stand above the map, which reads it while the module loads.
 */
const generateViz = singleComponent('viz', 'viz_style_portrait');

/**
 * A view type becomes supported by an entry here; nothing else lists the types.
 */
const generators = new Map<string, Generator>([
  [TypeNames.DetailsTypeName, generateDetails],
  [TypeNames.ListTypeName, generateList],
  [TypeNames.FormTypeName, generateForm],
  [TypeNames.VizTypeName, generateViz],
  [TypeNames.CalendarTypeName, singleComponent('calendar', 'calendar_style_portrait')],
  [TypeNames.GpsReadingTypeName, singleComponent('gps', 'gps_style_portrait')],
  [TypeNames.PowerBITypeName, singleComponent('powerbi', 'powerbi_style_portrait')],
  [TypeNames.GraphTypeName, singleComponent('graph', 'graph_style_portrait', SCROLLS_SIDEWAYS)],
  [TypeNames.BarcodeScanTypeName, singleComponent('barcode', 'barcode_style_portrait')],
  [TypeNames.MapTypeName, singleComponent('map', 'map_style_portrait')],
  [TypeNames.ImagePickerTypeName, singleComponent('imagePicker', 'image_picker_style_portrait', SCROLLS_SIDEWAYS)],
  [TypeNames.NFCScanTypeName, singleComponent('nfc', 'nfc_style_portrait')],
]);
