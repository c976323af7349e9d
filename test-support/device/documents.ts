import { acceptDocuments } from '@/device/documents/acceptDocuments';
import type { Documents, PickedDocument } from '@/device/documents/types';

/** The user cancels, unless a test says `chooseDocuments(…)` or `documents.pick.mockRejectedValueOnce(…)`. */
export const documents = {
  pick: jest.fn<ReturnType<Documents['pick']>, Parameters<Documents['pick']>>(async () => undefined),
} satisfies Documents;

/** The user's choice in the next file dialog. The limit of size holds as on a device. */
export function chooseDocuments(...chosen: Partial<PickedDocument>[]) {
  documents.pick.mockImplementationOnce(async () => acceptDocuments(chosen.map((own) => ({ ...plan, ...own }))));
}

const plan = {
  uri: 'file:///plan.pdf',
  name: 'plan.pdf',
  type: 'application/pdf',
  size: 4,
  readBase64: async () => 'JVBERg==',
};
