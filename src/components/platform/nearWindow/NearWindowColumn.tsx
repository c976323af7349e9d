import { Component, createRef, isValidElement, type ReactNode } from 'react';
import { Dimensions, View, type ViewStyle } from 'react-native';
import { tabKey } from '@/device/tabKey';
import { engineStyleUtils } from '@/quarl/engine/engineStyleUtils';
import { definesReferences } from '@/quarl/engine/QuarlElementGenerator';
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
  /** The stretch that had the focus last. Taking it away would close the keyboard under the user's fingers. */
  focused?: number;
}

/** How far beyond the window parts are drawn, in window heights: where the user is heading, and everywhere else. */
const reach = { ahead: 0.6, around: 0.05 };

/**
 * The children of a long column, of which only those near the window are drawn. Empty room of the same height stands
 * for the others, so a form costs the same however long it is.
 */
export class NearWindowColumn extends Component<Props, State> implements WatchedColumn {
  state: State = { near: [0] };

  private stretches = this.cut();
  private readonly views = new Map<number, View>();
  private readonly top = createRef<View>();
  private lastTop?: number;
  private heading?: 'up' | 'down';
  private isWhole = false;
  private stopWatching?: () => void;
  private stopWatchingTabKey?: () => void;

  componentDidMount() {
    this.stopWatching = nearWindow.watch(this);
    this.stopWatchingTabKey = tabKey.watch(this.top, (from, to) => {
      if (from < to && this.isShown() && this.hasGapBetween(from, to)) void this.drawWhole();
    });
    this.check();
  }

  componentDidUpdate(previous: Props) {
    if (previous.children.length !== this.props.children.length) this.stretches = this.cut();
    if (!this.isWhole) this.check();
  }

  componentWillUnmount() {
    this.stopWatching?.();
    this.stopWatchingTabKey?.();
  }

  check() {
    this.isWhole = false;
    const near = this.findNear();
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

  private renderStretch(index: number) {
    const keep = (view: View | null) => {
      if (view) this.views.set(index, view);
      else this.views.delete(index);
    };
    const style = [plain, { alignItems: this.props.alignItems }];
    return (
      <View key={index} ref={keep} collapsable={false} style={style} onFocus={() => this.setState({ focused: index })}>
        {this.childrenOf(index)}
      </View>
    );
  }

  private isDrawn(index: number) {
    const { near, focused } = this.state;
    if (index * this.stretches.size < this.props.alwaysDrawn) return true;
    if (near.includes(index) || index === focused || this.stretches.takesNoRoom(index)) return true;
    return this.childrenOf(index).some((child) => definesReferences(child) || isPlacedAbsolutely(child));
  }

  private findNear() {
    // A renderer that cannot measure gets everything.
    const place = this.top.current?.getBoundingClientRect?.();
    if (!place) return this.all();
    // On a hidden tab there is nothing to measure.
    if (place.width === 0) return this.state.near;

    for (const [index, view] of this.views) this.stretches.setHeight(index, view.getBoundingClientRect().height);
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
