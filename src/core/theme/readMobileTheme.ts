/*
 * Turns tenant markup into nested overrides: an element with children becomes a section under its
 * tag name, and a childless one becomes a value under its `name` attribute.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import { prettyXmlParseError } from '@/core/utilities/prettyXmlParseError';
import { readXml } from '@/core/xml/readXml';
import type { XmlElement } from '@/core/xml/XmlElement';
import { Log } from '@/sdk';
import type { ThemeOverrides } from './withOverrides';

/** The overrides in the `mobileTheme` element of a tenant's Yarrow markup. Markup that does not parse is logged. */
export function readMobileTheme(markup: string): ThemeOverrides {
  const { root, error } = readXml(markup, serviceFactory.xmlParser);
  if (error) {
    Log.error(
      `Error parsing mobileTheme from the tenant level Yarrow:\n: ${prettyXmlParseError(markup, error)}\nThe offending line may be before or after this line.`,
      'getTenantThemeData',
      'SessionStore',
    );
  }
  // An error above does not end the reading; a root that the parser still returned is used.
  if (root?.name !== 'yarrow') return {};
  return readOverrides(root.children.find(({ name }) => name === 'mobileTheme')?.children);
}

function readOverrides(elements: XmlElement[] = []): ThemeOverrides {
  return Object.fromEntries(
    elements.flatMap(({ name, attributes, text, children }): [string, unknown][] => {
      if (children.length) return [[name, readOverrides(children)]];
      // Without a `name` attribute there is no key, so the element is left out.
      return attributes.name ? [[attributes.name, readValue(text.trim())]] : [];
    }),
  );
}

/**
 * Empty text must be caught first, because `Number('')` is 0. "12" gives 12 and "#fff" stays text.
 */
const readValue = (text: string) => (text && Number.isFinite(Number(text)) ? Number(text) : text);
