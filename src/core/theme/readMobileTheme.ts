import { Log } from '@/sdk';
import { serviceFactory } from '../services/serviceFactory';
import { prettyXmlParseError } from '../utilities/prettyXmlParseError';
import type { ThemeOverrides } from './withOverrides';

interface XmlElement {
  '#name': string;
  /** The attributes. */
  $?: { name?: string };
  /** The child elements in document order. */
  $$?: XmlElement[];
  /** The text. */
  _?: string;
}

/** The overrides in the `mobileTheme` element of a tenant's Yarrow markup. Markup that does not parse is logged. */
export function readMobileTheme(markup: string): ThemeOverrides {
  let root: XmlElement | undefined;
  serviceFactory.xmlParser(
    markup,
    { explicitChildren: true, preserveChildrenOrder: true, trim: true },
    (error, result) => {
      if (!error) root = (result as { yarrow?: XmlElement } | null)?.yarrow;
      else
        Log.error(
          `Error parsing mobileTheme from the tenant level Yarrow:\n: ${prettyXmlParseError(markup, error)}\nThe offending line may be before or after this line.`,
          'getTenantThemeData',
          'SessionStore',
        );
    },
  );
  return readOverrides(root?.$$?.find((child) => child['#name'] === 'mobileTheme')?.$$);
}

function readOverrides(elements: XmlElement[] = []): ThemeOverrides {
  return Object.fromEntries(
    elements.flatMap((element): [string, unknown][] => {
      if (element.$$) return [[element['#name'], readOverrides(element.$$)]];
      return element.$?.name ? [[element.$.name, readValue(element._)]] : [];
    }),
  );
}

const readValue = (text = '') => (text.trim() && Number.isFinite(Number(text)) ? Number(text) : text);
