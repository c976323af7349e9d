import type * as wire from '../../src/sdk/wire';
import { tag } from '../tag';
import type { Action, ActionContext, Details, Form, Launcher, List, Outcome, Row } from './types';

export const details = (declaration: Omit<Details, 'kind'>): Details => ({ kind: 'details', ...declaration });
export const list = (declaration: Omit<List, 'kind'>): List => ({ kind: 'list', ...declaration });
export const form = (declaration: Omit<Form, 'kind'>): Form => ({ kind: 'form', ...declaration });

/** The form around a dialog that fills its page alone. */
export const formOf = (child: Details | List) =>
  form({ name: `${child.name}Form`, title: child.title, children: [child] });

export const code = (code: string, description: string): wire.CodeRef => ({ type: tag('CodeRef'), code, description });

export const action = (id: string, label: string, perform?: Action['perform'], menu?: Action['menu']): Action => ({
  id,
  label,
  perform,
  menu,
});

/** An action on exactly one row. */
export const rowAction = (id: string, label: string, perform: (row: Row, context: ActionContext) => Outcome) =>
  action(id, label, (context) => perform(context.rows[0]!, context), { selectionRequired: true });

/** An action on all chosen rows. */
export const rowsAction = (id: string, label: string, perform: (rows: Row[]) => Outcome) =>
  action(id, label, ({ rows }) => perform(rows), { selectionRequired: true, multiSelectAvailable: true });

/** Its id is its name without blanks and marks. */
export const launcher = (name: string, launch: Launcher['launch'], tile?: Launcher['tile']): Launcher => ({
  id: name.replace(/\W/g, ''),
  name,
  launch,
  tile,
});

/** A launcher that a download performs. */
export const offlineLauncher = (name: string, launch: Launcher['launch']) =>
  launcher(name, launch, { offlineMode: 'RETRIEVE', actionId: 'launch' });

/** Marks an action for the download, as one that shows something. It must change no data. */
export const shows = (marked: Action): Action => ({ ...marked, menu: { ...marked.menu, offlineMode: 'RETRIEVE' } });

/** The same for an action that opens a form to fill in. */
export const fills = (marked: Action): Action => ({ ...marked, menu: { ...marked.menu, offlineMode: 'PERFORM' } });
