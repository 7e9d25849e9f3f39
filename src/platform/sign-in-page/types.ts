export type SignInEnd =
  | { kind: 'success'; address: string }
  /** The person turned back. */
  | { kind: 'cancelled' }
  /** The page was closed from outside, by the application or the phone. */
  | { kind: 'dismissed' }
  | { kind: 'other' };

export type SignInPage = {
  /**
   * Shows an outside sign-in page until it sends the browser to an address that begins with
   * `returnAddress`, or until it is closed.
   */
  open(address: string, returnAddress: string): Promise<SignInEnd>;
};
