import {
  action,
  close,
  details,
  field,
  fills,
  form,
  list,
  offlineLauncher,
  open,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../../sample-server/declare';

export const MACHINES = ['Pump', 'Motor'] as const;
export const TASK_LISTS = ['MyTasks', 'AllTasks'] as const;
export const PLACES = ['From', 'To'] as const;

type Machine = (typeof MACHINES)[number];

/** The data and dialogs of a site whose forms, rows and records share their names with others. */
export class LookAlikes {
  readonly notes: { machine: Machine; text?: string }[] = [];
  readonly steps = { Pump: rowsOf('remark'), Motor: rowsOf('remark') };
  /** They stand in two lists. One field is called as a member that every object has. */
  readonly tasks = rowsOf('note', 'hours', 'constructor');
  readonly moves: { From?: string; To?: string }[] = [];
  private lastId = 0;

  /** With what was created in any order. */
  get contents() {
    const { notes, steps, tasks, moves } = this;
    return { notes: new Set(notes), steps, tasks, moves: new Set(moves) };
  }

  /** The parts for the machines show one view twice, or two views with the same actions. */
  launchers(isOneView: boolean) {
    const machines = () => form({ name: 'Unit', children: MACHINES.map((name) => this.machine(name, isOneView)) });
    const lists = TASK_LISTS.map((name) => offlineLauncher(name, () => open(editable(name, this.tasks))));
    const steps = () =>
      form({ name: 'AllSteps', children: MACHINES.map((name) => editable('Steps', this.steps[name])) });
    return [
      offlineLauncher('Unit', () => open(machines())),
      offlineLauncher('Move', () => open(this.move())),
      offlineLauncher('AllSteps', () => open(steps())),
      ...lists,
    ];
  }

  private machine(name: Machine, isOneView: boolean) {
    const barActions = [
      fills(action('addNote', 'Add note', () => open(this.note(name)))),
      fills(action('showSteps', 'Steps', () => open(editable('Steps', this.steps[name])))),
    ];
    const view = { persistentId: isOneView ? 'Machine' : name };
    return details({ name, view, fields: textsOf('state'), row: { id: 'M', state: 'ok' }, barActions });
  }

  private note(machine: Machine) {
    const row: Row = { id: 'null', text: '' };
    const onSaved = () => {
      this.notes.push({ machine, text: row.text as string });
      return close();
    };
    return details({ name: 'Note', mode: 'WRITE', fields: textsOf('text'), row, onSaved });
  }

  /** A form that holds one view twice. Each part is saved by itself, and has a new id each time. */
  private move() {
    const move: (typeof this.moves)[number] = {};
    const part = (name: (typeof PLACES)[number]) => {
      const row: Row = { id: `new-${++this.lastId}`, city: '' };
      return details({
        name,
        mode: 'WRITE',
        dialog: { recordId: undefined },
        view: { persistentId: 'Place' },
        fields: textsOf('city'),
        row,
        check() {
          if (name in move) throw new Refusal('This part has been saved');
        },
        onSaved: () => {
          move[name] = row.city as string;
          if (!this.moves.includes(move)) this.moves.push(move);
        },
      });
    };
    return form({ name: 'Move', dialog: { recordId: 'null' }, children: PLACES.map(part) });
  }
}

const textsOf = (...names: string[]) => Object.fromEntries(names.map((name) => [name, field.text(name)]));

const rowsOf = (...names: string[]): Row[] =>
  ['1', '2'].map((id) => ({ id, ...Object.fromEntries(names.map((name) => [name, 'New'])) }));

function editable(name: string, rows: Row[]) {
  const { id: _id, ...values } = rows[0]!;
  const fields = textsOf(...Object.keys(values));
  const editor = (row: Row) => details({ name: 'Change', mode: 'WRITE', fields, row, onSaved: close });
  const edit = fills(rowAction('edit', 'Change', (row) => open(editor(row))));
  const show = shows(rowAction('open', 'Open', (row) => open(details({ name: 'Show', fields, row }))));
  return list({ name, fields, offlineMode: 'IMPLICIT', rows: () => rows, actions: [edit, show] });
}
