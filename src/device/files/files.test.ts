/*
 * Checks how names are made plain and how Base64 chunks are decoded. Of the long name the last 80
 * characters stay, 76 times "x" and ".pdf", so the extension survives.
 */
import { decodeChunk } from './decodeChunk';
import { plainFileName } from './plainFileName';

test.each([
  ['Report 17.pdf', 'Report 17.pdf'],
  ['../../cache.db', '__.._cache.db'],
  ['a\\b%2Fc.txt', 'a_b_2Fc.txt'],
  ['..', '_'],
  ['Pump \u202egpj.exe', 'Pump gpj.exe'],
  ['', 'file'],
  [`${'x'.repeat(300)}.pdf`, `${'x'.repeat(76)}.pdf`],
])('the file %j stays in its folder', (name, plain) => expect(plainFileName(name)).toBe(plain));

test.each(['cHVtcA==', 'cHVtcA', 'cHVt\r\ncA=='])('the chunk %j is decoded', (chunk) => {
  expect(String.fromCharCode(...decodeChunk(chunk))).toBe('pump');
});
