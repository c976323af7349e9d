import '@test/app/strings';
import { Brisvane, type Session, ZuLocale } from '@/sdk';
import { uiHelper } from '.';

test('the focus moves on to the next field; where none can take it, the button fires', () => {
  const fire = jest.fn();
  const first = { setFocus: jest.fn() };
  const second = { setFocus: jest.fn() };
  // Without `setFocus` this field can't take the focus, though it still has a place in the
  // sequence.
  const last = {};
  const sequence = [first, second, last];

  uiHelper.focusNextOrFireButton(first, sequence, fire);
  // Fields are found by identity, so this new object has no position in the sequence, and neither
  // a focus nor the button follows.
  uiHelper.focusNextOrFireButton({}, sequence, fire);
  expect(second.setFocus).toHaveBeenCalledTimes(1);
  expect(first.setFocus).not.toHaveBeenCalled();
  expect(fire).not.toHaveBeenCalled();

  // Both calls reach the button, by different ways: the field after `second` has no `setFocus`,
  // and after `last` there is no field.
  uiHelper.focusNextOrFireButton(second, sequence, fire);
  uiHelper.focusNextOrFireButton(last, sequence, fire);
  expect(fire).toHaveBeenCalledTimes(2);
});

// The title needs a first colon with at least one character before it. "Orders: open: 3" is cut at
// the first colon, not the second; a leading colon or none at all stores nothing.
test.each([
  { title: 'Orders: open: 3', stored: [['7', 'DIALOG_PAGE_TITLE', 'Orders']] },
  { title: ': open: 3', stored: [] },
  { title: 'Orders', stored: [] },
])('the short title of "$title"', ({ title, stored }) => {
  const setValueForUIObject = jest.fn();
  uiHelper.setShortTitle({ setValueForUIObject, getValueForUIObject() {}, removeValueForUIObject() {} }, '7', title);
  expect(setValueForUIObject.mock.calls).toEqual(stored);
});

test("the client information shows the session's values, and none without a session", () => {
  const session = { dialogServerVersion: '1.2', serverVersion: '3.4', tenantId: 'plants', userId: 'ana' } as Session;
  // The first two rows are skipped because they come from the build, not from the session.
  expect(uiHelper.getClientInformation({ session }).slice(2)).toEqual([
    { name: 'Dialog Server Version', value: '1.2' },
    { name: 'Cloud Server Version', value: '3.4' },
    { name: 'Tenant Id', value: 'plants' },
    { name: 'User Id', value: 'ana' },
  ]);
  expect(uiHelper.getClientInformation({})).toContainEqual({ name: 'User Id', value: '' });
});

// Only the order and the separators come from the locale; day and month are written with two
// letters even where the locale itself writes one digit, as en-US does.
test.each([
  { language: 'en', country: 'US', pattern: 'MM/dd/yyyy', is24Hour: false },
  { language: 'de', country: 'DE', pattern: 'dd.MM.yyyy', is24Hour: true },
  { language: 'es', country: 'MX', pattern: 'dd/MM/yyyy', is24Hour: false },
])('dates and times in $language-$country', ({ language, country, pattern, is24Hour }) => {
  // The helpers read the locale on each call, so replacing the getter is enough to switch it.
  jest.spyOn(Brisvane, 'locale', 'get').mockReturnValue(new ZuLocale(language, country));
  expect([uiHelper.getDateFormatString(), uiHelper.getIs24HourFormat()]).toEqual([pattern, is24Hour]);
});
