export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface Alert {
  /**
   * Asks with at most three buttons, "OK" if none is given. "Back" and Escape press the one whose style is "cancel".
   * Completes when the alert has closed.
   */
  show(title: string, message?: string, buttons?: AlertButton[]): Promise<void>;
}
