export interface Surface {
  /** False in a browser that draws nothing in 3D, or in which the user has switched that off. */
  canBeDrawnOn(): boolean;
}
