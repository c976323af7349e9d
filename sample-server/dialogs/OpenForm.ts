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
    return { recordDef: { type: tag('RecordDef'), propertyDefs: [] } };
  }
}
