/*
 * Presents a declared form as an open dialog that holds no rows or edits of its own and takes its
 * record id from its children.
 */
import type * as wire from '../../src/sdk/wire';
import type { Form } from '../declare';
import { tag } from '../tag';
import { OpenDialog } from './OpenDialog';

export class OpenForm extends OpenDialog<Form> {
  protected contextOf() {
    return { rows: [], edits: {} };
  }

  protected describeView(): Partial<wire.FormView> {
    return { type: tag('Form'), formLayout: this.declared.layout ?? 'TOP_DOWN' };
  }

  protected describeDialog(): Partial<wire.Dialog> {
    // The first child with a non-empty id wins: details offer their row's id, a list its declared
    // recordId.
    const recordId = this.declared.children.map(recordIdOf).find(Boolean);
    return { recordId, recordDef: { type: tag('RecordDef'), propertyDefs: [] } };
  }
}

function recordIdOf(child: Form['children'][number]) {
  if (child.kind === 'details') return child.row.id;
  return child.kind === 'list' ? child.recordId : undefined;
}
