import type { HostInstance } from 'react-native';

type DialogButton = { id: string; label: string; kind?: 'cancel' | 'destructive' };

export type Dialog = { title: string; message?: string; buttons: readonly DialogButton[] };

export type System = {
  /** Rejects if no application opens the address. */
  openAddress(address: string): Promise<void>;
  /** Opens the share sheet. Resolves also if it is cancelled. */
  share(content: { title: string; message: string }): Promise<void>;
  /** Shows a dialog. Resolves with the id of the pressed button, or null if dismissed. */
  ask(dialog: Dialog): Promise<string | null>;
  /** Announces a text to screen readers. Never fails. */
  announce(text: string): void;
  /** Moves the screen reader's focus to this element. Never fails. */
  focusOn(part: HostInstance): void;
  /** Opens the application's page in the phone's settings. */
  openApplicationSettings(): Promise<void>;
};
