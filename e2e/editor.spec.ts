/*
 * Edits the Quarl document of a view from within the app, trying it out locally, storing it and
 * deleting it again. Each test starts with the editor open on the test report, whose own text is
 * 'Pressure Test Report'. Small helpers build the replacement documents, some of which cannot be
 * drawn or go on changing. The server's documents and request log tell a mere trial from a stored
 * change.
 */
import { expect, test } from './support/test';
import type { User } from './support/User';

/**
 * Makes one text element of each argument. An argument may be a plain string or a list of
 * expressions, hence `unknown`.
 */
const documentSaying = (...texts: unknown[]) => ({
  quarl: { children: [{ view: { id: 'TestReport', children: texts.map((children) => ({ text: { children } })) } }] },
});
/**
 * An expression that takes the other value, or 0 before it is set, and adds 1. Two that refer to
 * each other so count up without end: 1, 2, 3 and on.
 */
const next = (other: string) => `$or($ref('${other}'), 0) + 1`;
/**
 * Sets its value while being drawn; `keeping` declares a named one and then shows it. Both ways of
 * causing a redraw are tried.
 */
const counting = (name: string, other: string) => [{ ref: { expr: `$setRef('${name}', ${next(other)})` } }];
const keeping = (name: string, other: string) => [{ ref: { name, expr: next(other) } }, { ref: { name } }];

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.chooseInSideMenu('Forms');
  await openEditor(user);
});

test('a change is tried at once, also after one that cannot be drawn, and taken back', async ({ user, server }) => {
  const text = user.field('Document text');
  // A browser takes filled-in lines one by one, and there are thousands.
  await text.fill((await text.inputValue()).replace(/\n */g, '').replace('Pressure Test Report', 'Leak Test Report'));
  await user.press('Test Quarl');
  await expect(user.text('Leak Test Report')).toBeInViewport();

  await text.fill(JSON.stringify({ quarl: { children: [{ noSuchKind: {} }] } }));
  await user.press('Test Quarl');
  await user.sees(/^Quarl \w+ failed with:/);
  // Each of two draws the other one again, without end.
  const endless = [
    counting('odd', 'even'),
    counting('even', 'odd'),
    keeping('left', 'right'),
    keeping('right', 'left'),
  ];
  await text.fill(JSON.stringify(documentSaying('Counting', ...endless)));
  await user.press('Test Quarl');
  // The text before the endless ones must still be shown, and the editor must still take the next
  // document. A page stuck in redrawing would do neither.
  await expect(user.text('Counting')).toBeInViewport();
  await text.fill(JSON.stringify(documentSaying('Mended')));
  await user.press('Test Quarl');
  await expect(user.text('Mended')).toBeInViewport();

  await user.press('Restore');
  await expect(text).toBeHidden();
  await user.sees('Pressure Test Report');
  // All of the trials stayed in the browser.
  expect(server.requests('POST createQuarl')).toEqual([]);
});

test('a stored document shows when the view opens again, until it is deleted', async ({ user, server }) => {
  await user.field('Document text').fill(JSON.stringify(documentSaying('For everybody')));
  await user.field('Document name').fill('main');
  await user.press('Save And Apply');
  await expect(user.field('Document text')).toBeHidden();
  expect(server.acme.documents.get('TestReport')?.get('main')).toEqual(documentSaying('For everybody'));

  // Leaving and opening the view again makes it start from what is stored and not from what the
  // editor last applied.
  await user.press('Back');
  await openEditor(user);
  await user.sees('For everybody');
  await expect(user.field('Document name')).toHaveValue('main');
  // An empty text deletes the stored document under that name, and the view falls back to its own.
  await user.field('Document text').clear();
  await user.press('Save And Apply');
  await user.sees('Pressure Test Report');
  expect(server.acme.documents.get('TestReport')?.size).toBe(0);
});

/**
 * Expects the forms to be in sight already, and returns once the editor is open, so that a caller
 * can use its fields at once.
 */
async function openEditor(user: User) {
  await user.press('Test Report');
  await user.chooseAction('Edit Screen');
  await user.sees('Test Report Quarl Editor');
}
