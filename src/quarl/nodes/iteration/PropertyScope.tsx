import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { LocalScope } from '@/quarl/engine/LocalScope';
import { ScopeManager } from '@/quarl/expressions/ScopeManager';
import { recordOf } from './recordOf';

/** One turn of an iteration. It follows the record by itself, so that a table's rows outlast a new record. */
export class PropertyScope extends EngineComponent<{ name: string; index: number }> {
  render() {
    const { name, index, children } = this.props;
    const property = recordOf(this.dialogStore, this.engineContext.scopeManager)?.propAtName(name);
    return (
      <LocalScope name={ScopeManager.SCOPED_PROPERTY_REF_NAME} value={property}>
        <LocalScope name={ScopeManager.SCOPED_INDEX_REF_NAME} value={index}>
          {children}
        </LocalScope>
      </LocalScope>
    );
  }
}
