/*
 * Sets up users who are already offline, either with findings on a repair or with a list of jobs,
 * and fills in forms for them. What `jobWithParts` returns can be handed to `setOutWithJobs`, and
 * `fillInAs` then opens a form by its action's id and saves it. The job and its parts are plain
 * objects that the server's dialogs change, so a test can read from them what has arrived.
 */
import {
  action,
  close,
  code,
  details,
  field,
  type Fields,
  fills,
  list,
  offlineLauncher,
  open,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../../sample-server/declare';
import { FieldUser } from './FieldUser';

export const FAILED = { message: 'Synchronization has failed. Please check Offline Transactions' };
/**
 * Matches any text that contains this phrase when it stands inside an expected value.
 */
export const WAITS = expect.stringContaining('waits for an earlier change') as unknown;
export const OPEN = code('O', 'Open');
export const BEGUN = code('B', 'Begun');
export const DONE = code('D', 'Done');
export const WEAR = code('W', 'Wear');
export const SEAL = code('S', 'Seal');
export const VALVE = code('V', 'Valve');

/** Somebody is on the page of a repair, where he has entered two findings offline. */
export async function setOutWithFindings() {
  const user = new FieldUser();
  await user.setOut('R-1');
  await user.openRepair('R-1');
  await user.addFinding('Rust', { photo: 'a rusty seam' });
  await user.addFinding('Leak');
  return user;
}

/** Somebody sets out with a list of one job, or of several. */
export async function setOutWithJobs(job: Row | Row[], fields: Fields, actions: Parameters<typeof list>[0]['actions']) {
  // `flat` turns one job or several into a plain array. The rows are the caller's own objects, so
  // later changes to them show.
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job].flat(), actions });
  const user = new FieldUser();
  // Must come before the user goes offline, so that he takes the jobs along instead of the usual
  // launchers.
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.goOffline();
  return user;
}

/** Opens a form of a job, and saves it, as the user whom the test has by then. */
export const fillInAs =
  (userNow: () => FieldUser) =>
  async (actionId: string, entered: Parameters<FieldUser['save']>[0], jobId = 'J-1', pictures = {}) => {
    // Asked anew at each call, so a helper made once keeps up with a test that replaces its user.
    const user = userNow();
    await user.launch('Jobs');
    await user.perform(actionId, jobId);
    await user.save(entered, pictures);
  };

/** A job that nobody can change once it is closed, by "Edit" or by a form of its own. */
export function jobWithParts() {
  const job: Row = { id: 'J-1', state: OPEN, cause: null, hours: 0, km: 0 };
  const parts: Row[] = [];
  // Each form shows only some of these fields. A missing one becomes NaN, which exceeds no limit,
  // and null counts as 0; 24 hours pass, 25 are refused.
  const check = ({ hours, pieces, km }: Row) => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    if (Number(hours) > 24 || Number(pieces) > 99 || Number(km) > 999) throw new Refusal('Too many');
  };
  const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
  const cause = field.code('Cause', { choices: [WEAR, SEAL] });
  const fields = { ...state, cause, hours: field.integer('Hours'), km: field.integer('Kilometres') };
  // These forms work on the job itself and differ only in the fields that they show.
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const part = () => {
    const shown = { pieces: field.integer('Pieces'), kind: field.code('Kind', { choices: [SEAL, VALVE] }) };
    const row = { id: 'null', pieces: null, kind: null };
    return open(
      details({ name: 'Part', mode: 'WRITE', fields: shown, row, check, onSaved: (one) => void parts.push(one) }),
    );
  };
  const signature = () => {
    const name = { name: field.signature('Name') };
    // Signing finishes the job: from then on `check` refuses the forms that use it.
    const onSaved = () => ((job.state = DONE), close());
    return open(details({ name: 'Signature', mode: 'WRITE', fields: name, row: { id: 'null', name: null }, onSaved }));
  };
  const comment = () => {
    // The text goes into a row of its own and never reaches the job. Without `check`, a comment
    // can be saved even when the job is finished.
    const row = { id: 'null', text: null };
    return open(details({ name: 'Comment', mode: 'WRITE', fields: { text: field.text('Text') }, row, onSaved: close }));
  };
  const inspection = () => {
    const row = { id: 'I-1', cause: null, km: null };
    // Copying the inspection would give the job the id I-1, so the last source puts its own id
    // back; it is read before the copying begins.
    const onSaved = (one: Row) => (Object.assign(job, one, { id: job.id }), close());
    const shown = { cause, km: field.integer('Kilometres') };
    return open(details({ name: 'Inspection', mode: 'WRITE', fields: shown, row, check, onSaved }));
  };
  const page = () => {
    const barActions = [fills(action('addPart', 'Add Part', part))];
    return open(details({ name: 'JobPage', fields, row: job, barActions }));
  };
  // The ids are what `fillInAs` takes; "open" leads to a page and not to a form.
  const actions = [
    shows(rowAction('open', 'Open', page)),
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('finish', 'Finish', editor('Finish', state))),
    fills(rowAction('report', 'Report', editor('Report', { cause, km: field.integer('Kilometres') }))),
    fills(rowAction('inspect', 'Inspect', inspection)),
    fills(rowAction('addPart', 'Add Part', part)),
    fills(rowAction('comment', 'Comment', comment)),
    fills(rowAction('sign', 'Sign', signature)),
  ];
  return { job, parts, fields, actions };
}
