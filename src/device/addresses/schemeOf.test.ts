/*
 * Puts each address through both checks and compares the two verdicts as a pair, so that a row
 * shows where "may be opened" and "is a web page" part: `mailto:` passes the first and not the
 * second.
 */
import { isSafeAddress, isWebAddress } from './schemeOf';

test.each([
  { address: 'https://works.example/pump?a=b:c', isSafe: true, isWeb: true },
  { address: ' HTTP://works.example', isSafe: true, isWeb: true },
  { address: 'mailto:ann@works.example', isSafe: true, isWeb: false },
  { address: 'other-app://open', isSafe: true, isWeb: false },
  { address: 'JavaScript:alert(1)', isSafe: false, isWeb: false },
  { address: '\u0001 java\tscr\nipt:alert(1)', isSafe: false, isWeb: false },
  { address: 'data:text/html,<script>1</script>', isSafe: false, isWeb: false },
  { address: 'file:///etc/passwd', isSafe: false, isWeb: false },
  { address: 'intent://scan#Intent;end', isSafe: false, isWeb: false },
  { address: '//works.example', isSafe: false, isWeb: false },
  { address: 'tel :555', isSafe: false, isWeb: false },
  { address: '\u00a0https://works.example', isSafe: false, isWeb: false },
  { address: '', isSafe: false, isWeb: false },
])('$address', ({ address, isSafe, isWeb }) => {
  // Traced for the row with "java\tscr\nipt": the leading control character and blank go, then the
  // tab and the break, which leaves "javascript", a forbidden scheme. A no-break space is not
  // among the blanks removed, so that row has no scheme at all.
  expect([isSafeAddress(address), isWebAddress(address)]).toEqual([isSafe, isWeb]);
});
