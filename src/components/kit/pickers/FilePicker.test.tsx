/*
 * Sets up what the device's file dialog gives, presses the button and checks both the request to
 * the dialog and the owner's outcome.
 */
import { render, screen, userEvent } from '@testing-library/react-native';
import { FilePicker } from '@/components/kit';
import { chooseDocuments, documents } from '@test/device/documents';

const limit = 100 * 1024 * 1024;

// The limit itself is still allowed: 104,857,600 bytes pass, and one byte more gives an error.
test.each([
  { what: 'a cancel', chosen: [], outcome: undefined },
  { what: 'a file at the limit', chosen: [{ size: limit }], outcome: [{ name: 'plan.pdf', type: 'application/pdf' }] },
  { what: 'a file without a type', chosen: [{ type: '' }], outcome: [{ type: 'application/octet-stream' }] },
  { what: 'too large a file', chosen: [{ size: limit + 1 }], outcome: { message: expect.stringContaining('100 MB') } },
])('the owner hears of $what', async ({ chosen, outcome }) => {
  const onDocumentsSelected = jest.fn();
  chooseDocuments(...chosen);
  render(<FilePicker fileTypes={['images', 'pdf']} onDocumentsSelected={onDocumentsSelected} />);
  await userEvent.press(screen.getByRole('button'));
  expect(documents.pick).toHaveBeenLastCalledWith({ mimeTypes: ['image/*', 'application/pdf'], multiple: false });
  // Matching the whole list of calls also proves that the owner is called exactly once, even after
  // a cancel, with `undefined`.
  expect(onDocumentsSelected.mock.calls).toMatchObject([[outcome]]);
});
