import { type ParseXml, parseXml } from '@/core/services/parseXml';
import { serviceFactory } from '@/core/services/serviceFactory';
import { prettyXmlParseError } from '@/core/utilities/prettyXmlParseError';
import { readXml } from '@/core/xml/readXml';
import type { XmlElement } from '@/core/xml/XmlElement';
import type { QuarlTree } from '@/quarl/document/types';
import { Log } from '@/sdk';
import { Definitions } from './Definitions';
import { toDocument } from './toDocument';
import { UnknownMarkup } from './UnknownMarkup';

type ShowError = (text: string) => void;

/** Converts the markup that README.md describes. Afterwards there is an `errorString`, a `quarl` or neither. */
export class YarrowV1ToQuarl {
  static xmlParser: ParseXml = parseXml;

  errorString?: string;
  quarl?: QuarlTree;

  perform(markup: string, viewId: string, tenantLevelYarrow: string, showError: ShowError) {
    const { root, error } = readXml(markup, YarrowV1ToQuarl.xmlParser);
    if (error) this.errorString = `Error parsing Yarrow:\n${prettyXmlParseError(markup, error)}`;
    if (!root) return;
    try {
      this.quarl = convert(root, readDefaults(tenantLevelYarrow, showError), viewId);
    } catch (failure) {
      if (!(failure instanceof UnknownMarkup)) throw failure;
      Log.warn(`The Yarrow of view ${viewId} is not used: ${failure.message}`);
    }
  }
}

const LAYOUTS = ['detail', 'list'];
const ROOT_CHILDREN = new Set([...LAYOUTS, 'const', 'style', 'layout', 'mobileTheme']);

function convert(root: XmlElement, defaults: XmlElement[], viewId: string) {
  const stranger = root.name === 'yarrow' ? root.children.find(({ name }) => !ROOT_CHILDREN.has(name)) : root;
  if (stranger) throw new UnknownMarkup(`unknown element <${stranger.name}>`);

  const definitions = new Definitions([...defaults, ...root.children], serviceFactory.device.deviceSize.type);
  const layout = definitions.resolve(root.children.filter(({ name }) => LAYOUTS.includes(name)))[0];
  if (!layout?.children.length) throw new UnknownMarkup('no layout for this device');
  return toDocument(layout, viewId);
}

function readDefaults(markup: string, showError: ShowError) {
  if (!markup) return [];
  const { root, error } = readXml(markup, YarrowV1ToQuarl.xmlParser);
  if (error) showError(`Error parsing the tenant level Yarrow:\n${prettyXmlParseError(markup, error)}`);
  return root?.name === 'yarrow' ? root.children : [];
}
