/** A web page has no splash screen: its background shows until the first screen is drawn. */
export const splash = { keep: () => undefined, hide: () => undefined };
