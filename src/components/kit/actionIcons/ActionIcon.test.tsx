/*
 * Checks what the web, mail and phone icons make of a value: the address that reaches Linking, or
 * no call at all. Linking.openURL and the alert are both stubbed, so a press opens and shows
 * nothing real.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { alert } from '@/device/alert';
import { EmailActionIcon, PhoneActionIcon, WebActionIcon } from '..';

const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
const showAlert = jest.spyOn(alert, 'show').mockResolvedValue();
// This empties the recorded calls but keeps the stubbed results, so the spies are set up only
// once.
beforeEach(() => jest.clearAllMocks());

// A row holds the value, the address it should open and the icon under test. An address of
// undefined means that the press must open nothing.
test.each([
  ['works.example/pump', 'http://works.example/pump', WebActionIcon],
  ['pump7:8080/x', 'http://pump7:8080/x', WebActionIcon],
  [' https://works.example/a?b=c:1 ', 'https://works.example/a?b=c:1', WebActionIcon],
  ['https:works.example', 'https://works.example', WebActionIcon],
  [' ', undefined, WebActionIcon],
  ['Ann <ann+1@works.example>', 'mailto:ann%2B1@works.example', EmailActionIcon],
  ['ann@works.example,eve@evil.example', 'mailto:ann@works.example', EmailActionIcon],
  ['ann@works.example?bcc=eve@evil.example', 'mailto:ann@works.example', EmailActionIcon],
  ['ann@works.example\ud83d', 'mailto:ann@works.example', EmailActionIcon],
  ['555-1234 ext. 12', 'tel:5551234,12', PhoneActionIcon],
  ['555-1234, Ext. 12 (Ann)', 'tel:5551234,12', PhoneActionIcon],
  ['+49 (30) 12-34,5', 'tel:+49301234,5', PhoneActionIcon],
  ['*21*555#', 'tel:21555', PhoneActionIcon],
  ['none', undefined, PhoneActionIcon],
])('"%s" opens %s', async (value, address, ActionIcon) => {
  render(<ActionIcon value={value} />);
  await userEvent.press(screen.getByRole('button'));
  // The whole list of calls is compared, so opening the right address twice would fail as well.
  expect(openURL.mock.calls).toEqual(address ? [[address]] : []);
});

// The value has a scheme, so toWebAddress passes it on unchanged and the icon stays enabled. The
// refusal comes only on opening.
test('script is refused with a message', async () => {
  render(<WebActionIcon value="JavaScript:alert(1)" />);
  await userEvent.press(screen.getByRole('button'));
  expect(openURL).not.toHaveBeenCalled();
  expect(showAlert).toHaveBeenCalledWith(expect.any(String), 'This kind of address cannot be opened');
});
