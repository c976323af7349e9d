import { createElement, type FunctionComponent, type ReactElement } from 'react';
import type { ViewStyle } from 'react-native';
import { styleHelper } from '@/core/styleHelper';
import { uiHelper } from '@/core/uiHelper';
import type { Menu, PropertyValue } from '@/sdk';
import type { ComponentProps } from './ComponentProps';
import type { DialogProps } from './DialogProps';

/** Makes one kind of control. A builder serves for one build: it is given its props, builds, and is dropped. */
export class BaseComponentBuilder {
  protected data: DialogProps = {};
  protected props: ComponentProps = {};
  /** The field action that an icon stands for. */
  protected actionData?: Menu;

  /** The control, or nothing when there is nothing to show. */
  build(): ReactElement | null {
    return null;
  }

  setDialogProps(dialogProps: DialogProps) {
    this.data = dialogProps;
    return this;
  }

  setProps(props: ComponentProps) {
    this.props = { ...props };
    return this;
  }

  setActionData(action: Menu) {
    this.actionData = action;
    return this;
  }

  setStyle(style: ComponentProps['style']) {
    this.props.style = style;
    return this;
  }

  getContainerStyles() {
    return this.props.contextStyles?.container ?? {};
  }

  setContainerStyles(container: ViewStyle) {
    this.props.contextStyles = { ...this.props.contextStyles, container };
  }

  /** Restores the leading zeros that the server leaves out: #ff is #0000ff. */
  getColor(color: string | undefined, width = 6) {
    return color && `#${color.slice(color.indexOf('#') + 1).padStart(width, '0')}`;
  }

  resolveTextValue(
    stagedValue: DialogProps['stagedValue'],
    property: DialogProps['property'],
    propDef: DialogProps['propDef'],
  ) {
    const staged = stagedValue?.value;
    return typeof staged === 'string' ? staged : uiHelper.formatPropertyForWrite(property, propDef);
  }

  resolveBooleanValue(
    stagedValue: DialogProps['stagedValue'],
    property: DialogProps['property'],
    propDef: DialogProps['propDef'],
  ) {
    const staged = stagedValue?.value;
    return typeof staged === 'boolean' ? staged : uiHelper.parse(property, propDef);
  }

  /** The record whose value the control shows, once that has an id. */
  protected get subject() {
    const { record } = this.data;
    return record?.isNew ? undefined : record?.id;
  }

  /** Reports a new value of the property. There is none where the property cannot be changed. */
  protected getChangeHandler() {
    const { isReadMode = true, property, onValueChangeHandler } = this.data;
    const name = property?.name;
    if (isReadMode || !name || !onValueChangeHandler) return undefined;
    return (value: PropertyValue) => onValueChangeHandler(name, value);
  }

  /** The style in two new records: the part for the text, and the rest under the `container` sub-style. */
  protected splitStyle() {
    const { style, contextStyles } = this.props;
    const parts = styleHelper.categorizeNativeStyles(style);
    Object.assign(parts.container, contextStyles?.container);
    return parts;
  }

  /** The control with the owner's properties, and the builder's over them. */
  protected draw<Props extends object>(Control: FunctionComponent<Props>, props: NoInfer<Props>): ReactElement {
    return createElement(Control, { ...this.props, ...props });
  }

  // For documents and products that build on this; nothing here calls it.
  /** Cuts a source into its scheme and the rest: "icon:pump" names the icon "pump". */
  getImageSrc(source = ''): [scheme: string, rest?: string] {
    const colon = source.indexOf(':');
    return colon < 0 ? [source, undefined] : [source.slice(0, colon), source.slice(colon + 1)];
  }
}
