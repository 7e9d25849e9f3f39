/**
 * Encrypted storage for tokens and other short strings. Readable while the phone is unlocked, without a
 * prompt. Every operation may reject.
 */
export type Secrets = {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
};
