/*
 * Checks the configuration a report gets from its properties, and that its text survives being
 * placed inside a script element.
 */
import { getConfiguration, getTemplate, type PowerBIProps } from './PowerBI';

const report = { accessToken: 'token', embedUrl: 'https://reports.example', id: 'r1' };
const settings = { filterPaneEnabled: false, navContentPaneEnabled: false, layoutType: 2, background: 1 };
const usual = { type: 'report', tokenType: 1, ...report, settings };
const embedConfiguration = { ...report, type: 'dashboard', tokenType: 0 };

// `embedConfiguration` counts only together with `useConfiguration`; either one alone leaves the
// usual result.
test.each<[PowerBIProps, object]>([
  [{}, usual],
  [{ language: 'de' }, { ...usual, settings: { ...settings, localeSettings: { language: 'de' } } }],
  [{ useConfiguration: true }, usual],
  [{ embedConfiguration }, usual],
  [{ useConfiguration: true, embedConfiguration }, embedConfiguration],
])('with %j the configuration is %j', (props, configuration) => {
  expect(JSON.parse(getConfiguration({ ...report, ...props }))).toStrictEqual(configuration);
});

test('no value can end the script or keep it from ending', () => {
  // Joins what could end the script early, `</script>`, with what could hide its real end,
  // `<!--<script>`, and adds a backslash and `$&` to show that they come through unchanged.
  const id = '</script><!--<script> \\</ $&';
  const [, json = ''] =
    /<script id="configuration".*?>(.*)<\/script>/.exec(getTemplate(getConfiguration({ id }))) ?? [];
  expect(json).not.toContain('<');
  expect(JSON.parse(json)).toMatchObject({ id });
});
