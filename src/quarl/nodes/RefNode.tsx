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
  static keepsNoState = () => true;

  render() {
    const { name, value, expr } = this.props;
    return name && (value || expr) ? <WriteRefNode {...this.props} name={name} /> : <ReadRefNode {...this.props} />;
  }
}

class ReadRefNode extends EngineComponent<RefAttributes> {
  /** Inside a text it takes on that text's looks. Outside one, a bare text would crash a phone. */
  render() {
    const text = textOf(valueOf(this));
    const Text = engineComponentFactory.getPlatformComponent('text');
    return text && <Text>{text}</Text>;
  }
}

/** React gives up after 50 drawings that follow from one another, and several references may do so in turn. */
const MOST_WRITES_AT_ONCE = 10;

class WriteRefNode extends EngineComponent<RefAttributes & { name: string }> {
  private value: unknown;
  private writesAtOnce = 0;

  componentDidMount() {
    super.componentDidMount();
    this.writeGlobal();
  }

  componentDidUpdate() {
    if (this.writesAtOnce < MOST_WRITES_AT_ONCE) this.writeGlobal();
    // Two references that are worked out from each other never come to rest. The page must still take a tap.
    else setTimeout(() => this.writeGlobal());
  }

  render() {
    const { name, children } = this.props;
    const resolved = valueOf(this);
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

  private writeGlobal() {
    if (!writesGlobalReference(this.props)) return;
    if (this.writesAtOnce === 0) setTimeout(() => (this.writesAtOnce = 0));
    this.writesAtOnce += 1;
    this.engineContext.scopeManager.setGlobalRef(this.props.name, this.value);
  }
}

function valueOf(node: ReadRefNode | WriteRefNode) {
  const { name, value, expr } = node.props;
  if (value) return value;
  if (expr) return node.dialogStore && node.evaluate(expr);
  return name && node.engineContext.scopeManager.getRef(name);
}

/** Texts, numbers and lists of them can be drawn. Anything else, and zero, draws nothing. */
function textOf(value: unknown): string | null {
  if (Array.isArray(value)) return value.map(textOf).join('') || null;
  return value && (typeof value === 'string' || typeof value === 'number') ? String(value) : null;
}
