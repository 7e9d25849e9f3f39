/** A module of our own that this build of the application may lack: then it loads as null. */
export type PhoneModule<Operations> = { load(): Promise<Operations | null> };
