/*
 * Parses a view's markup, picks the layout that suits the view's type and the device, and has the
 * document made of it. Failures part ways here: a parse error is kept in errorString for the
 * caller, while UnknownMarkup thrown at any depth ends in perform as a warning. The tenant's
 * elements go before the view's among the definitions, so the view's win.
 */
import { type ParseXml, parseXml } from '@/core/services/parseXml';
import { serviceFactory } from '@/core/services/serviceFactory';
import { prettyXmlParseError } from '@/core/utilities/prettyXmlParseError';
import { readXml } from '@/core/xml/readXml';
import type { XmlElement } from '@/core/xml/XmlElement';
import type { QuarlTree } from '@/quarl/document/types';
import { Log, TypeNames } from '@/sdk';
import { Definitions } from './Definitions';
import { toDocument } from './toDocument';
import { UnknownMarkup } from './UnknownMarkup';

type ShowError = (text: string) => void;

/** Converts the markup that README.md describes. Afterwards there is an `errorString`, a `quarl` or neither. */
export class YarrowV1ToQuarl {
  /**
   * Also parses the tenant's markup, so a replacement set here serves both.
   */
  static xmlParser: ParseXml = parseXml;

  errorString?: string;
  quarl?: QuarlTree;

  /** With a view type, only the layout for that type counts: a list's would leave a details view empty. */
  perform(markup: string, viewId: string, tenantLevelYarrow: string, showError: ShowError, viewType?: string) {
    const { root, error } = readXml(markup, YarrowV1ToQuarl.xmlParser);
    if (error) this.errorString = `Error parsing Yarrow:\n${prettyXmlParseError(markup, error)}`;
    if (!root) return;
    try {
      this.quarl = toDocument(findLayout(root, readDefaults(tenantLevelYarrow, showError), viewType), viewId);
    } catch (failure) {
      // Any other error is not about the dialect, so it goes on to the caller.
      if (!(failure instanceof UnknownMarkup)) throw failure;
      Log.warn(`The Yarrow of view ${viewId} is not used: ${failure.message}`);
    }
  }
}

const VIEW_TYPES = new Map<string, string>([
  ['detail', TypeNames.DetailsTypeName],
  ['list', TypeNames.ListTypeName],
]);
const ROOT_CHILDREN = new Set([...VIEW_TYPES.keys(), 'const', 'style', 'layout', 'mobileTheme']);

function findLayout(root: XmlElement, defaults: XmlElement[], viewType?: string) {
  // A root of another name is itself the stranger. The tenant's elements are not checked, so
  // unknown ones among them are passed over.
  const stranger = root.name === 'yarrow' ? root.children.find(({ name }) => !ROOT_CHILDREN.has(name)) : root;
  if (stranger) throw new UnknownMarkup(`unknown element <${stranger.name}>`);

  const definitions = new Definitions([...defaults, ...root.children], serviceFactory.device.deviceSize.type);
  // Without a view type, lists and details both count, and the first that fits the device is used.
  const layouts = root.children.filter(({ name }) =>
    viewType ? VIEW_TYPES.get(name) === viewType : VIEW_TYPES.has(name),
  );
  // Resolving drops the layouts for other sizes, so the first one left need not be the first in
  // the markup.
  const [layout] = definitions.resolve(layouts);
  if (!layout?.children.length) throw new UnknownMarkup('no layout for this type of view on this device');
  return layout;
}

function readDefaults(markup: string, showError: ShowError) {
  if (!markup) return [];
  const { root, error } = readXml(markup, YarrowV1ToQuarl.xmlParser);
  if (error) showError(`Error parsing the tenant level Yarrow:\n${prettyXmlParseError(markup, error)}`);
  // Defaults that are missing or have another root do not stop the view, which then relies on its
  // own definitions.
  return root?.name === 'yarrow' ? root.children : [];
}
