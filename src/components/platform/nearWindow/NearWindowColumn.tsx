import { Component, createRef, isValidElement, startTransition, type ReactElement, type ReactNode } from 'react';
import { Dimensions, View, type ViewStyle } from 'react-native';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { tabKey } from '@/device/tabKey';
import { whenIdle } from '@/device/whenIdle';
import { engineStyleUtils } from '@/quarl/engine/engineStyleUtils';
import { definesReferences } from '@/quarl/engine/QuarlElementGenerator';
import { countNodes } from './countNodes';
import { nearWindow, type WatchedColumn } from './nearWindow';
import { Stretches } from './Stretches';

interface Props {
  children: ReactNode[];
  alignItems?: ViewStyle['alignItems'];
  /** So many of the first children never wait. */
  alwaysDrawn: number;
}

interface State {
  near: number[];
  /** The stretches that were drawn in idle moments, and stay. */
  ahead: ReadonlySet<number>;
  /** The stretch that had the focus last. Taking it away would close the keyboard under the user's fingers. */
  focused?: number;
}

/** How far beyond the window parts are drawn, in window heights: where the user is heading, and everywhere else. */
const reach = { ahead: 0.6, around: 0.05 };

/** Only so many nodes are drawn in idle moments: the views of an endless document would fill a phone's memory. */
const MOST_NODES_AHEAD = 5000;

/**
 * The children of a long column, of which at first only those near the window are drawn. Empty room of the same height
 * stands for the others, so the first picture costs the same however long the column is. Plain layout and text follow in
 * idle moments, and no scroll has to wait for them. The rest waits until it comes near.
 */
export class NearWindowColumn extends Component<Props, State> implements WatchedColumn {
  state: State = { near: [0], ahead: new Set() };

  private stretches = this.cut();
  private readonly nodes = new Map<number, number>();
  private elements = { props: this.props, byIndex: new Map<number, ReactElement>() };
  private readonly views = new Map<number, View>();
  private readonly top = createRef<View>();
  private lastTop?: number;
  private heading?: 'up' | 'down';
  private isWhole = false;
  private stopWatching?: () => void;
  private stopWatchingTabKey?: () => void;
  private stopWaiting?: () => void;

  componentDidMount() {
    this.stopWatching = nearWindow.watch(this);
    this.stopWatchingTabKey = tabKey.watch(this.top, (from, to) => {
      if (from < to && this.isShown() && this.hasGapBetween(from, to)) void this.drawWhole();
    });
    this.check();
    this.drawAhead();
  }

  componentDidUpdate(previous: Props) {
    if (previous.children.length !== this.props.children.length) this.stretches = this.cut();
    if (previous.children !== this.props.children) this.nodes.clear();
    if (!this.isWhole) this.check({ isAfterDrawing: true });
    this.drawAhead();
  }

  componentWillUnmount() {
    this.stopWatching?.();
    this.stopWatchingTabKey?.();
    this.stopWaiting?.();
  }

  check({ isAfterDrawing = false } = {}) {
    if (this.all().every((index) => this.state.ahead.has(index))) return;
    this.isWhole = false;
    const found = this.findNear();
    // What goes takes along the signature pad that it has opened. A part with a long column of its own is drawn anew
    // with guessed heights, which could send it away and bring it back without end.
    const staying = isAfterDrawing || layoutHold.isTaken() ? this.state.near : [];
    const near = this.all().filter((index) => found.includes(index) || staying.includes(index));
    if (String(near) !== String(this.state.near)) this.setState({ near });
  }

  drawWhole() {
    this.isWhole = true;
    return new Promise<void>((drawn) => this.setState({ near: this.all() }, drawn));
  }

  isShown() {
    return Boolean(this.top.current?.getBoundingClientRect?.()?.width);
  }

  hasGapBetween(from: number, to: number) {
    const top = this.top.current?.getBoundingClientRect().top ?? 0;
    return this.stretches.within(from - top, to - top).some((index) => !this.isDrawn(index));
  }

  nodesAhead() {
    return [...this.state.ahead].reduce((sum, index) => sum + this.nodesIn(index), 0);
  }

  render() {
    const { count } = this.stretches;
    const parts: ReactNode[] = [];
    let next = 0;
    for (const index of [...this.all().filter((index) => this.isDrawn(index)), count]) {
      if (index > next)
        parts.push(<View key={`before ${index}`} style={{ height: this.stretches.heightOf(next, index) }} />);
      if (index < count) parts.push(this.renderStretch(index));
      next = index + 1;
    }
    return (
      <View ref={this.top} collapsable={false} style={plain}>
        {parts}
      </View>
    );
  }

  /** While the properties stay, a stretch keeps its element, and React passes over it. */
  private renderStretch(index: number) {
    if (this.elements.props !== this.props) this.elements = { props: this.props, byIndex: new Map() };
    const { byIndex } = this.elements;
    const known = byIndex.get(index);
    if (known) return known;
    const keep = (view: View | null) => {
      if (view) this.views.set(index, view);
      else this.views.delete(index);
    };
    const element = (
      <View
        key={index}
        ref={keep}
        collapsable={false}
        style={[plain, { alignItems: this.props.alignItems }]}
        onFocus={() => this.setState({ focused: index })}
        onLayout={({ nativeEvent }) => this.takeHeight(index, nativeEvent.layout.height)}
      >
        {this.childrenOf(index)}
      </View>
    );
    byIndex.set(index, element);
    return element;
  }

  /** Where a part has closed by itself, what was far below may stand in the window now. */
  private takeHeight(index: number, height: number) {
    if (this.stretches.setHeight(index, height) && !this.isWhole) this.check({ isAfterDrawing: true });
  }

  /** One stretch in each idle moment, and none above the window: it could push away what the user reads. */
  private drawAhead() {
    this.stopWaiting?.();
    const { near, ahead } = this.state;
    if (near.length === this.stretches.count) return;
    const room = MOST_NODES_AHEAD - nearWindow.nodesAhead();
    const next = this.all().find(
      (index) => index >= (near[0] ?? 0) && !ahead.has(index) && this.nodesIn(index) <= room,
    );
    if (next === undefined) return;
    const draw = () => this.setState((state) => ({ ahead: new Set(state.ahead).add(next) }));
    this.stopWaiting = whenIdle(() => startTransition(draw));
  }

  private nodesIn(index: number) {
    const known = this.nodes.get(index) ?? countNodes(this.childrenOf(index));
    this.nodes.set(index, known);
    return known;
  }

  private isDrawn(index: number) {
    const { near, ahead, focused } = this.state;
    if (index * this.stretches.size < this.props.alwaysDrawn) return true;
    if (near.includes(index) || ahead.has(index) || index === focused || this.stretches.takesNoRoom(index)) return true;
    return this.childrenOf(index).some((child) => definesReferences(child) || isPlacedAbsolutely(child));
  }

  private findNear() {
    const { near, ahead } = this.state;
    // A renderer that cannot measure gets everything.
    const place = this.top.current?.getBoundingClientRect?.();
    if (!place) return this.all();
    // On a hidden tab there is nothing to measure.
    if (place.width === 0) return near;

    for (const [index, view] of this.views)
      if (near.includes(index) || !ahead.has(index))
        this.stretches.setHeight(index, view.getBoundingClientRect().height);
    const moved = (this.lastTop ?? place.top) - place.top;
    this.lastTop = place.top;
    if (Math.abs(moved) > 1) this.heading = moved > 0 ? 'down' : 'up';
    // The tab key goes on to a field below, and needs it drawn.
    const below = this.heading === 'down' || this.state.focused !== undefined ? reach.ahead : reach.around;
    const above = this.heading === 'up' ? reach.ahead : reach.around;
    const { height } = Dimensions.get('window');
    return this.stretches.within(-place.top - above * height, -place.top + (1 + below) * height);
  }

  private all() {
    return Array.from({ length: this.stretches.count }, (_, index) => index);
  }

  private childrenOf(index: number) {
    const { size } = this.stretches;
    return this.props.children.slice(index * size, (index + 1) * size);
  }

  private cut() {
    const { length } = this.props.children;
    return new Stretches(length, Math.min(8, Math.ceil(length / 50)));
  }
}

const isPlacedAbsolutely = (child: ReactNode) =>
  isValidElement<{ style?: unknown }>(child) &&
  engineStyleUtils.combineStyles(child.props.style).position === 'absolute';

/** A child that is placed absolutely is still placed in the box around the column. */
const plain: ViewStyle = { position: 'static', alignSelf: 'stretch' };
