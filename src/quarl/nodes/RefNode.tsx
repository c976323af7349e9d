import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { LocalScope } from '@/quarl/engine/LocalScope';
import { writesGlobalReference } from '@/quarl/engine/writesGlobalReference';
import { isSameContent } from '@/quarl/expressions/isSameContent';

interface RefAttributes {
  name?: string;
  expr?: string;
  value?: unknown;
  scope?: string;
}

/** With a name and a value or an expression it writes a reference; otherwise it shows a value where it stands. */
export class RefNode extends EngineComponent<RefAttributes> {
  static displayName = engineConstants.component.name.ref;

  private value: unknown;

  componentDidMount() {
    super.componentDidMount();
    this.writeGlobal();
  }

  componentDidUpdate() {
    this.writeGlobal();
  }

  render() {
    const { name, value, expr, children } = this.props;
    if (!name || !(value || expr)) return this.renderValue();

    const resolved = this.resolveValue();
    if (!isSameContent(resolved, this.value)) this.value = resolved;
    // A new name is known at once, or all that follows would be drawn twice: without it, then with it.
    if (!this.engineContext.scopeManager.hasGlobalRef(name)) this.writeGlobal();

    if (!this.value) return null;
    if (writesGlobalReference(this.props)) return children;
    return (
      <LocalScope name={name} value={this.value}>
        {children}
      </LocalScope>
    );
  }

  /** Inside a text it takes on that text's looks. Outside one, a bare text would crash a phone. */
  private renderValue() {
    const text = textOf(this.resolveValue());
    const Text = engineComponentFactory.getPlatformComponent('text');
    return text && <Text>{text}</Text>;
  }

  private resolveValue() {
    const { name, value, expr } = this.props;
    if (value) return value;
    if (expr) return this.dialogStore && this.evaluate(expr);
    return name && this.engineContext.scopeManager.getRef(name);
  }

  private writeGlobal() {
    const { name } = this.props;
    if (name && writesGlobalReference(this.props)) this.engineContext.scopeManager.setGlobalRef(name, this.value);
  }
}

/** Texts, numbers and lists of them can be drawn. Anything else, and zero, draws nothing. */
function textOf(value: unknown): string | null {
  if (Array.isArray(value)) return value.map(textOf).join('') || null;
  return value && (typeof value === 'string' || typeof value === 'number') ? String(value) : null;
}
