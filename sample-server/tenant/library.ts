/*
 * Offers two launchers that need no plant data: one sends the safety rules as a text file, the
 * other leads to a web page.
 */
import { browse, Content, download, launcher } from '../declare';

export const libraryLaunchers = () => [
  // In pieces, as a long report would come.
  launcher('Safety Rules', () => download('safety-rules.txt', Content.ofText(safetyRules, 'text/plain', 50))),
  launcher('Supplier Portal', () => browse('https://example.com/suppliers')),
];

const safetyRules = `Safety rules

1. Get a permit before you start.
2. Isolate, lock out and test for zero energy.
3. Never enter a confined space alone.
`;
