import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Log } from '@/sdk';
import { EngineErrorView } from './EngineErrorView';

interface Subject {
  document?: unknown;
  dialogStore?: unknown;
}

interface State extends Subject {
  failure?: { error: unknown };
}

const message = 'Quarl render failed with:';

/** Shows the error in place of a document that cannot be drawn, until another document or store is given. */
export class EngineErrorBoundary extends Component<Subject & { children: ReactNode }, State> {
  state: State = {};

  static getDerivedStateFromProps({ document, dialogStore }: Subject, state: State): State | null {
    const isSame = document === state.document && dialogStore === state.dialogStore;
    return isSame ? null : { document, dialogStore, failure: undefined };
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
    Log.error(message, failure.error);
    return <EngineErrorView message={message} error={failure.error} />;
  }
}
