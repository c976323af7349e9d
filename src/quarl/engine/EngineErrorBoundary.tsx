import { Component, createContext, type ErrorInfo, type ReactNode, useContext } from 'react';
import { haveSameMembers } from '@/core/objectHelpers';
import { Log } from '@/sdk';
import { EngineContext } from './EngineContext';
import { EngineErrorView } from './EngineErrorView';

interface Props {
  document?: unknown;
  dialogStore?: unknown;
  children: ReactNode;
}

/** How many documents may stand inside one another. More than that is a circle. */
const DEPTH_LIMIT = 40;
const Depth = createContext(0);

/** How many may be drawn at once. A few that each hold the next one twice would keep the page from ever showing. */
const MOST_AT_ONCE = 5000;
let drawnAtOnce = 0;

class EndlessDocument extends Error {
  override message = 'The document holds itself, or too many others';
}

/** Shows the error in place of a document that cannot be drawn, until another document, store or rendering is given. */
export function EngineErrorBoundary({ children, ...subject }: Props) {
  const { quarlStore } = useContext(EngineContext);
  const depth = useContext(Depth);
  if (depth > DEPTH_LIMIT) throw new EndlessDocument();
  return (
    <Catcher subject={{ ...subject, quarlStore }} isOutermost={depth === 0}>
      <Depth value={depth + 1}>{children}</Depth>
    </Catcher>
  );
}

interface CatcherProps {
  subject: object;
  isOutermost: boolean;
  children: ReactNode;
}

interface State {
  subject?: object;
  failure?: { error: unknown };
}

const message = 'Quarl render failed with:';

class Catcher extends Component<CatcherProps, State> {
  state: State = {};

  constructor(props: CatcherProps) {
    super(props);
    drawnAtOnce += 1;
    if (drawnAtOnce > MOST_AT_ONCE) throw new EndlessDocument();
  }

  componentDidMount() {
    drawnAtOnce = 0;
  }

  componentDidUpdate() {
    drawnAtOnce = 0;
  }

  static getDerivedStateFromProps({ subject }: CatcherProps, state: State): State | null {
    return haveSameMembers(subject, state.subject) ? null : { subject, failure: undefined };
  }

  static getDerivedStateFromError(error: unknown): State {
    return { failure: { error } };
  }

  componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    Log.error(error, componentStack);
  }

  render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    // Caught at its depth, a document that holds itself twice would still be drawn a trillion times.
    if (failure.error instanceof EndlessDocument && !this.props.isOutermost) throw failure.error;
    Log.error(message, failure.error);
    return <EngineErrorView message={message} error={failure.error} />;
  }
}
