import { Fragment, type ReactNode } from 'react';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineConstants } from '@/quarl/engine/engineConstants';

/** One of two sets of children, by a condition. */
export class WhenNode extends EngineComponent<{ elseChildren?: ReactNode }> {
  static displayName = engineConstants.component.name.when;
  static hidesByAssert = false;
  static keepsNoState = () => true;

  render() {
    if (!this.dialogStore) return null;
    const { children, elseChildren } = this.props;
    // The keys keep a field of one branch from taking over the state of the field at its place in the other.
    return this.determineVisibility() ? (
      <Fragment key="then">{children}</Fragment>
    ) : (
      <Fragment key="else">{elseChildren}</Fragment>
    );
  }
}
