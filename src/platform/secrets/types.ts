/**
 * Small texts kept apart from the record: readable whenever the phone is unlocked, without asking
 * the person. Every operation may reject.
 */
export type Secrets = {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
};
