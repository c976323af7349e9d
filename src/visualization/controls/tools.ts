/**
 * Holds the table of tools and derives from it the property types, the lists of property names and
 * the entries to draw. Each row names its properties as literal types, so adding a row extends
 * ToolProps without further edits. Rows without a disabled or selected name leave those type
 * parameters at never, which adds no property. The tool bar's lists are a filtered part of the
 * same table.
 */
const tool = <
  Callback extends string,
  Text extends string,
  Disabled extends string = never,
  Selected extends string = never,
>(
  icon: string,
  callback: Callback,
  text: Text,
  disabled?: Disabled,
  selected?: Selected,
) => ({ icon, callback, text, disabled, selected });

/** Each tool's icon and the names of its properties, in the order of the main menu. */
export const tools = [
  tool('open', 'onConnectionOpen', 'connectionOpenText', 'isConnectionOpenDisabled'),
  tool('close', 'onConnectionClose', 'connectionCloseText', 'isConnectionCloseDisabled'),
  tool('search', 'onSearch', 'searchText', 'isSearchDisabled', 'isSearchSelected'),
  tool('filter', 'onFilter', 'filterText', 'isFilterDisabled', 'isFilterSelected'),
  tool('home', 'onHome', 'homeText', 'isHomeDisabled'),
  tool('pin', 'onSetHome', 'setHomeText', 'isSetHomeDisabled'),
  tool('rotate', 'onResetHome', 'resetHomeText', 'isResetHomeDisabled'),
  tool('expand', 'onFit', 'fitText', 'isFitDisabled'),
  tool('clip', 'onClip', 'clipText', 'isClipDisabled', 'isClipSelected'),
  tool('measure', 'onMeasure', 'measureText', 'isMeasureDisabled', 'isMeasureSelected'),
  tool('fly-mode', 'onFly', 'flyText', 'isFlyDisabled', 'isFlySelected'),
  tool('xray', 'onXRay', 'xRayText', 'isXRayDisabled', 'isXRaySelected'),
  tool('isolate', 'onIsolate', 'isolateText', 'isIsolateDisabled', 'isIsolateSelected'),
  tool('zoom-area', 'onZoomArea', 'zoomAreaText', 'isZoomAreaDisabled', 'isZoomAreaSelected'),
  tool('undo', 'onUndo', 'undoText', 'isUndoDisabled'),
  tool('redo', 'onRedo', 'redoText', 'isRedoDisabled'),
  tool('camera', 'onSnapshot', 'snapshotText', 'isSnapshotDisabled'),
  tool('refresh', 'onRefresh', 'refreshText', 'isRefreshDisabled'),
  tool('info', 'onProperties', 'propertiesText', 'isPropertiesDisabled', 'isPropertiesSelected'),
  tool('arrange-layers', 'onLayers', 'layersText'),
] as const;

/**
 * The union of all rows, which keeps each row's literal names; without "as const" and the type
 * parameters they would widen to string.
 */
type Tool = (typeof tools)[number];

/** A tool shows only while its callback is given. */
export type ToolProps = Partial<
  Record<Tool['callback'], () => void> &
    Record<Tool['text'], string> &
    Record<NonNullable<Tool['disabled'] | Tool['selected']>, boolean>
>;

/**
 * Picks tools by callback name. The order here has no effect, as filtering keeps the order of the
 * table.
 */
const barCallbacks = ['onSearch', 'onFilter', 'onHome', 'onFit', 'onClip', 'onMeasure', 'onFly', 'onXRay'];

/** Those that are also at hand in the tool bar. */
export const barTools = tools.filter(({ callback }) => barCallbacks.includes(callback));

/**
 * Flattens the rows into one list of names and drops the absent ones: the layers row gives two
 * names, the home row three and the search row four.
 */
const propNamesOf = (chosen: readonly Tool[]) =>
  chosen.flatMap(({ callback, text, disabled, selected }) =>
    [callback, text, disabled, selected].filter((name) => name !== undefined),
  );

/**
 * Made from the table once, when the module loads, so these lists follow each change to a row.
 */
export const toolPropNames = propNamesOf(tools);
export const barToolPropNames = propNamesOf(barTools);

/** The entries to draw for the chosen tools. */
export const entriesOf = (chosen: readonly Tool[], props: ToolProps) =>
  chosen
    .filter(({ callback }) => props[callback])
    .map(({ icon, callback, text, disabled, selected }) => ({
      icon,
      text: props[text],
      isDisabled: disabled && props[disabled],
      isSelected: selected && props[selected],
      onSelect: props[callback],
    }));
