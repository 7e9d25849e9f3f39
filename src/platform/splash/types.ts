/** The picture that the phone shows until the application draws. Neither fails. */
export type Splash = { keep(): void; hide(): void };
