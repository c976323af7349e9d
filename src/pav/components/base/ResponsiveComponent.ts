import { Component } from 'react';
import { pavScreenSize } from '../../core/screen';

/** Draws again when the window's size changes, so that its style sheet follows. */
export class ResponsiveComponent<Props, State = object> extends Component<Props, State> {
  private readonly handleScreenSizeChange = () => this.forceUpdate();

  componentDidMount() {
    pavScreenSize.addChangedListener(this.handleScreenSizeChange);
  }

  componentWillUnmount() {
    pavScreenSize.removeChangedListener(this.handleScreenSizeChange);
  }
}
