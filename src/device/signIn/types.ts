export interface TabOptions {
  toolbarColor?: string;
}

export interface TabWatch {
  /** The user has left the tab and is back in the app. The way back, if there is one, may still be on its way. */
  onLeft: () => void;
  /** Ends the watching. */
  signal: AbortSignal;
}

export interface SignIn {
  /** True in the browser tab that only brings the sign-in's answer back: it passes the address on and closes. */
  isReturnPage: boolean;
  /** The registered address to which the identity provider sends the user back. */
  redirectAddress(): string;
  /** Opens the sign-in page. Its way back arrives as an incoming link. Fails unless the address is http or https. */
  openSignInTab(address: string, options?: TabOptions, watch?: TabWatch): Promise<void>;
  /** Opens another page, such as the logout's, with the cookies of the sign-in. Fails unless the address is http or https. */
  openTab(address: string, options?: TabOptions): Promise<void>;
  /** Hears each address that opens the app. Gives the way to stop listening. */
  onIncomingLink(listener: (address: string) => void): () => void;
}
