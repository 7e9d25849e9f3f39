export type SignInEnd =
  | { kind: 'success'; address: string }
  /** Closed by the user. */
  | { kind: 'cancelled' }
  /** Closed by the application or the system. */
  | { kind: 'dismissed' }
  | { kind: 'other' };

export type SignInPage = {
  /**
   * Opens a provider's sign-in page in the browser, until it redirects to an address that begins with
   * `returnAddress` or is closed.
   */
  open(address: string, returnAddress: string): Promise<SignInEnd>;
};
