/*
 * Chained setters collect the facts about one property in two objects, and build hands both to the
 * builder that the factory picks from them. Some setters store whatever they get, so undefined
 * wipes an earlier value; others skip an empty argument and keep what was there. Both objects are
 * replaced after a build, so everything a control needs must be set again before the next one.
 */
import { isObject } from '@/core/objectHelpers';
import { componentBuilderFactory } from './componentBuilderFactory';
import type { ComponentProps, ContextStyles } from './ComponentProps';
import type { DialogProps } from './DialogProps';

/** Gathers what is known about one property and builds its control. Each build leaves it ready for the next. */
export class DialogComponentBuilder {
  private dialogProps = defaultDialogProps();
  private componentProps: ComponentProps = {};

  /**
   * The context styles also go to the factory by themselves, because a chart or a Folvo box in
   * them can decide which builder is made. That builder then receives both objects, styles
   * included.
   */
  build() {
    const { dialogProps, componentProps } = this;
    const control = componentBuilderFactory(dialogProps, componentProps.contextStyles)
      .setDialogProps(dialogProps)
      .setProps(componentProps)
      .build();
    // Fresh objects take the place of the old ones, which are not emptied: the builder just used
    // was given those very objects.
    this.reset();
    return control;
  }

  reset() {
    this.dialogProps = defaultDialogProps();
    this.componentProps = {};
    return this;
  }

  /**
   * Without an argument, or with undefined, this switches the mode on, while null switches it off:
   * a default value replaces undefined alone, and Boolean(null) is false. The other flags with
   * this signature behave alike.
   */
  setReadMode(flag: boolean | null = true) {
    this.dialogProps.isReadMode = Boolean(flag);
    return this;
  }

  setCompactState(flag: boolean | null = true) {
    this.dialogProps.isCompactView = Boolean(flag);
    return this;
  }

  setFocusedState(flag: boolean | null = true) {
    this.dialogProps.isFocused = Boolean(flag);
    return this;
  }

  /**
   * Stored as it comes, so undefined takes back a property that was set before.
   */
  setProperty(property: DialogProps['property']) {
    this.dialogProps.property = property;
    return this;
  }

  setAsyncDataCallback(asyncDataCallback: DialogProps['asyncDataCallback']) {
    this.dialogProps.asyncDataCallback = asyncDataCallback;
    return this;
  }

  setPropDef(propDef: DialogProps['propDef']) {
    this.dialogProps.propDef = propDef;
    return this;
  }

  setRecord(record: DialogProps['record']) {
    this.dialogProps.record = record;
    return this;
  }

  setViewDef(viewDef: DialogProps['viewDef']) {
    this.dialogProps.viewDef = viewDef;
    return this;
  }

  setLabel(label: DialogProps['label']) {
    this.dialogProps.label = label;
    return this;
  }

  /**
   * An undefined or empty type leaves the earlier one in place.
   */
  setViewType(viewType: DialogProps['viewType']) {
    if (viewType) this.dialogProps.viewType = viewType;
    return this;
  }

  /**
   * Without a scope, the 'none' of the defaults stands.
   */
  setEnabledAnnotations(scope: DialogProps['enabledAnnotations']) {
    if (scope) this.dialogProps.enabledAnnotations = scope;
    return this;
  }

  setOnValueChangeHandler(handler: DialogProps['onValueChangeHandler']) {
    if (handler) this.dialogProps.onValueChangeHandler = handler;
    return this;
  }

  setBeginChoice(beginChoice: DialogProps['beginChoice']) {
    if (beginChoice) this.dialogProps.beginChoice = beginChoice;
    return this;
  }

  /**
   * There is no default here: a call without an argument stores undefined, not true.
   */
  setUnsaved(flag?: boolean) {
    this.dialogProps.isUnsaved = flag;
    return this;
  }

  setAvailableValuesLoader(loader: DialogProps['availableValuesLoader']) {
    if (loader) this.dialogProps.availableValuesLoader = loader;
    return this;
  }

  setActionOnPressHandler(handler: DialogProps['actionOnPressHandler']) {
    if (handler) this.dialogProps.actionOnPressHandler = handler;
    return this;
  }

  setTabSequenceArray(sequence: DialogProps['tabSequenceArray']) {
    if (sequence) this.dialogProps.tabSequenceArray = sequence;
    return this;
  }

  setTabSequenceHandler(handler: DialogProps['tabSequenceHandler']) {
    if (handler) this.dialogProps.tabSequenceHandler = handler;
    return this;
  }

  setKey(key: ComponentProps['key']) {
    if (key) this.componentProps.key = key;
    return this;
  }

  setStyle(style: ComponentProps['style']) {
    if (isObject(style)) this.componentProps.style = style;
    return this;
  }

  setContextStyles(styles: ContextStyles | undefined) {
    if (isObject(styles)) this.componentProps.contextStyles = styles;
    return this;
  }

  // For documents and products that build on this; nothing here calls these.

  getDialogProps() {
    // The live object, not a copy: until the next reset, a write to it reaches the build. A
    // reference kept beyond that no longer affects this builder.
    return this.dialogProps;
  }

  getComponentProps() {
    return this.componentProps;
  }

  getContextStyles() {
    return this.componentProps.contextStyles;
  }

  setAutoGrow(flag: boolean | null = true) {
    this.dialogProps.autoGrow = Boolean(flag);
    return this;
  }

  setRecords(records: DialogProps['records']) {
    this.dialogProps.records = records;
    return this;
  }

  setOrientation(orientation: DialogProps['orientation']) {
    this.dialogProps.orientation = orientation;
    return this;
  }

  setAvailableValues(availableValues: DialogProps['availableValues']) {
    this.dialogProps.availableValues = availableValues;
    return this;
  }

  setStagedValue(stagedValue: DialogProps['stagedValue']) {
    this.dialogProps.stagedValue = stagedValue;
    return this;
  }

  setRefHandler(handler: DialogProps['refHandler']) {
    if (handler) this.dialogProps.refHandler = handler;
    return this;
  }

  setToolTip(toolTip: string | undefined) {
    if (toolTip) this.componentProps.toolTip = toolTip;
    return this;
  }

  setLoading(isLoading: boolean | undefined) {
    this.componentProps.isLoading = isLoading;
    return this;
  }

  setPropertyRef(propertyRef: unknown) {
    if (propertyRef) this.componentProps.propertyRef = propertyRef;
    return this;
  }
}

/**
 * A function and not a shared constant, since the setters write into the object. It can stand
 * below the class because the field initialisers run when an instance is made, after the module
 * has been evaluated.
 */
const defaultDialogProps = (): DialogProps => ({ isReadMode: true, enabledAnnotations: 'none' });
