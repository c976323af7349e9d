import { browse, Content, download, launcher } from '../declare';

export const libraryLaunchers = () => [
  launcher('Safety Rules', () => download('safety-rules.txt', Content.ofText(safetyRules))),
  launcher('Supplier Portal', () => browse('https://example.com/suppliers')),
];

const safetyRules = `Safety rules

1. Get a permit before you start.
2. Isolate, lock out and test for zero energy.
3. Never enter a confined space alone.
`;
