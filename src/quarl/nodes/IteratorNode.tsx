/*
 * Selects property names by the node's patterns and draws the children once per name, each time
 * within a scope that tells them the name and its index.
 */
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { PropertyScope } from './iteration/PropertyScope';
import { type PropertySelection, selectPropertyNames } from './iteration/selectPropertyNames';

/** Repeats its children for each property that its patterns select. */
export class IteratorNode extends EngineComponent<PropertySelection> {
  static displayName = engineConstants.component.name.iterator;
  static keepsNoState = () => true;

  render() {
    const { type, viewId, children } = this.props;
    // Other types of iteration draw nothing.
    if (type !== 'property' && type !== 'all-properties') return null;
    // The name serves as React's key, so a property keeps its drawn children when its index
    // changes.
    return selectPropertyNames(this.props, this.dialogStore, this.engineContext.scopeManager).map((name, index) => (
      <PropertyScope key={name} name={name} index={index} viewId={viewId}>
        {children}
      </PropertyScope>
    ));
  }
}
