/** One of our own native modules. It loads as null in a build that was made without it. */
export type OptionalModule<Operations> = { load(): Promise<Operations | null> };
