import type { ReactNode } from 'react';
import { isObject } from '@/core/objectHelpers';
import { withNativeColors } from '@/core/styleHelper/withNativeColors';
import { styleValues } from '@/device/styleValues';
import { type Assertion, ExpressionUtils } from '@/quarl/expressions/ExpressionUtils';
import { propertyHere } from '@/quarl/expressions/propertyHere';
import type { ExtendedStyle, PlatformProps, Style } from '@/quarl/platform/PlatformProps';
import { EngineContext, type EngineContextValue } from './EngineContext';
import { engineStyleUtils } from './engineStyleUtils';
import { LayoutNode } from './LayoutNode';
import { ObserverComponent } from './ObserverComponent';

const { combineStyles, getStyleForLayout } = engineStyleUtils;

/** What every node accepts. The styles stand as written: records or lists, with references and expressions. */
export interface NodeAttributes {
  style?: unknown;
  xStyle?: unknown;
  assert?: Assertion;
  viewId?: string;
  children?: ReactNode;
}

type Resolved<Attributes> = Omit<Attributes & NodeAttributes, 'style' | 'xStyle'> & {
  style: Style;
  xStyle?: ExtendedStyle;
};

/** What properties come to that depend on nothing around them. All rows of a list share theirs. */
const fixedProperties = new WeakMap<object, object>();

/** The base of every node. A node observes what its `render` reads, and only that draws it again. */
export abstract class EngineComponent<Attributes = object, State = unknown> extends ObserverComponent<
  Attributes & NodeAttributes,
  State
> {
  static contextType = EngineContext;

  /** Whether a node is drawn only while its `assert` holds. */
  static hidesByAssert = true;

  /** Whether a node with these attributes draws from its record alone, so that a list's row can go on to show another. */
  static keepsNoState: (attributes: never) => boolean = () => false;

  private contextBelow?: { around: EngineContextValue; value: EngineContextValue };

  get engineContext() {
    return this.context as EngineContextValue;
  }

  /** The store of the node's view; none when the page has no such view. */
  get dialogStore() {
    return this.engineContext.quarlStore.getDialogStoreForViewId(this.getViewId(this.props.viewId));
  }

  /** The property of that name in the record or the list's row around the node, with what the user has entered. */
  propertyHere(name: string) {
    return propertyHere({ modelStore: this.dialogStore, scopeManager: this.engineContext.scopeManager }, name);
  }

  getViewId(viewId?: string) {
    return viewId ?? this.engineContext.viewId;
  }

  protected track(render: () => ReactNode) {
    const mayHide = this.props.assert && (this.constructor as typeof EngineComponent).hidesByAssert;
    return super.track(mayHide ? () => (this.determineVisibility() ? render() : null) : render);
  }

  determineVisibility(assert = this.props.assert) {
    if (!assert) return true;
    const { scopeManager, quarlStore } = this.engineContext;
    return Boolean(ExpressionUtils.evalAssertion(assert, this.dialogStore, scopeManager, quarlStore));
  }

  evaluate(expr: string) {
    const { scopeManager, quarlStore } = this.engineContext;
    return ExpressionUtils.evaluateExpression(expr, this.dialogStore, scopeManager, quarlStore);
  }

  /** An attribute's value with its references and expressions resolved. */
  resolve(param: unknown) {
    if (!ExpressionUtils.needsSubstitution(param)) return param;
    const { scopeManager, quarlStore } = this.engineContext;
    return ExpressionUtils.getValueForSubstitution({ param, modelStore: this.dialogStore, scopeManager, quarlStore });
  }

  /** The node's own properties, not a copy, if nothing in them is to be resolved. What comes to null is absent. */
  getPropsWithSubstitutionFor(names: readonly (keyof (Attributes & NodeAttributes))[]) {
    let props: Attributes & NodeAttributes = this.props;
    for (const name of names)
      if (ExpressionUtils.needsSubstitution(props[name]))
        props = { ...props, [name]: this.resolve(props[name]) ?? undefined };
    return props;
  }

  /** A node with further attributes to resolve gives a longer list. */
  getPropsWithSubstitution() {
    return this.getPropsWithSubstitutionFor(['style', 'xStyle']);
  }

  /** The properties as the platform component receives them: one style record, with the layout's style last. */
  resolveProperties(): Readonly<Resolved<Attributes>> {
    const known = fixedProperties.get(this.props);
    if (known) return known as Resolved<Attributes>;
    const props = this.getPropsWithSubstitution();
    const style = this.flattenStyle(props.style);
    if (props.xStyle === undefined) {
      const resolved = { ...props, style, xStyle: undefined };
      if (props === this.props) fixedProperties.set(props, resolved);
      return resolved;
    }
    return this.applyXStyle(
      { ...props, style, xStyle: this.flattenStyle(props.xStyle) as ExtendedStyle },
      props.xStyle,
    );
  }

  applyXStyle<Props extends { style?: unknown }>(props: Props, xStyle: unknown) {
    return { ...props, style: combineStyles(props.style, this.processXStyle(xStyle, this.engineContext.parentNode)) };
  }

  flattenStyle(style: unknown) {
    return withNativeColors(styleValues.adapt(combineStyles(style)));
  }

  processXStyle(xStyle: unknown, parentNode?: LayoutNode) {
    return [xStyle]
      .flat()
      .filter(isObject)
      .map(({ layout }) => this.flattenStyle(getStyleForLayout(layout, parentNode)));
  }

  /** Makes this node the container of the nodes inside. They draw again only when its direction has changed. */
  wrapWithContext(name: string, props: PlatformProps, element: ReactNode) {
    const around = this.engineContext;
    let below = this.contextBelow;
    if (below?.around !== around || below.value.parentNode?.props.style?.flexDirection !== props.style?.flexDirection) {
      below = { around, value: { ...around, parentNode: new LayoutNode(name, props, around.parentNode) } };
      this.contextBelow = below;
    }
    return <EngineContext value={below.value}>{element}</EngineContext>;
  }
}
