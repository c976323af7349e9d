import { Component, type ReactNode } from 'react';

interface Props {
  /** The owner draws something else in the boundary's place. */
  onFailure: (error: unknown) => void;
  children: ReactNode;
}

/** Catches what is thrown while a page is drawn, which would otherwise blank the whole app. */
export class PageBoundary extends Component<Props> {
  state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  componentDidCatch(error: unknown) {
    this.props.onFailure(error);
  }

  render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
