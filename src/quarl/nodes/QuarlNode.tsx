import { engine } from '@/quarl/engine/engine';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { isSameContent } from '@/quarl/expressions/isSameContent';

/** The root of every document, and the place of a tree that a reference or an expression gives. */
export class QuarlNode extends EngineComponent<{ refName?: string; expr?: string }> {
  static displayName = engineConstants.component.name.quarl;

  private tree: unknown;

  render() {
    const { refName, expr, children } = this.props;
    if (!refName && !expr) return children;
    const tree = refName ? this.engineContext.scopeManager.getRef(refName) : this.evaluate(expr ?? '');
    // An expression builds its tree anew each time; the nodes of an equal one need not draw again.
    if (!isSameContent(tree, this.tree)) this.tree = tree;
    return this.tree ? engine.render(this.tree) : null;
  }
}
