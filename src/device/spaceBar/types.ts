export interface SpaceBar {
  /** Has the space bar press more than buttons. Gives the way to end that. */
  pressControls(): () => void;
}
