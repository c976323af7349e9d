import { Reaction } from 'mobx';
import { PureComponent, type ReactNode } from 'react';

let isDrawing = false;

/** Since when drawings have followed one another without a pause in which the page could take a tap. */
let rushBegan: number | undefined;
const LONGEST_RUSH_MILLIS = 1000;

/**
 * A class component that draws again when something observable that its `render` read has changed.
 * A class that overrides `componentDidMount` or `componentWillUnmount` calls these too.
 */
export abstract class ObserverComponent<Props, State = unknown> extends PureComponent<Props, State> {
  private reaction?: Reaction;
  private isShown = false;

  constructor(props: Props) {
    super(props);
    const render = this.render.bind(this);
    this.render = () => this.track(render);
  }

  componentDidMount() {
    this.isShown = true;
    if (!this.reaction) this.forceUpdate();
  }

  componentWillUnmount() {
    this.isShown = false;
    this.stopObserving();
  }

  protected track(render: () => ReactNode) {
    let drawn: ReactNode;
    let failure: { error: unknown } | undefined;
    this.reaction ??= new Reaction('render', () => this.redraw());
    isDrawing = true;
    // A reaction would only log the error; it belongs to the error boundary.
    this.reaction.track(() => {
      try {
        drawn = render();
      } catch (error) {
        failure = { error };
      }
    });
    isDrawing = false;
    if (failure) throw failure.error;
    return drawn;
  }

  private redraw() {
    // React drops some drawings without a word. Those end here; one that is shown after all catches up on mounting.
    if (!this.isShown) this.stopObserving();
    else if (isDrawing) afterDrawing(() => this.redraw());
    else this.forceUpdate();
  }

  private stopObserving() {
    this.reaction?.dispose();
    this.reaction = undefined;
  }
}

/** Two expressions that each change what the other has read would never come to an end, and hold up the page for good. */
function afterDrawing(redraw: () => void) {
  if (rushBegan === undefined) setTimeout(() => (rushBegan = undefined));
  rushBegan ??= Date.now();
  if (Date.now() - rushBegan < LONGEST_RUSH_MILLIS) queueMicrotask(redraw);
  else setTimeout(redraw);
}
