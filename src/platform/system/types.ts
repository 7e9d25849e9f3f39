import type { HostInstance } from 'react-native';

export type DialogButton = { id: string; label: string; kind?: 'cancel' | 'destructive' };

export type Dialog = { title: string; message?: string; buttons: readonly DialogButton[] };

export type System = {
  /** Rejects when nothing on the phone opens such an address. */
  openAddress(address: string): Promise<void>;
  /** Resolves once the share sheet was open, whatever the person did there. */
  share(content: { title: string; message: string }): Promise<void>;
  /** The pressed button's id, or null when the person turned away from the dialog. */
  ask(dialog: Dialog): Promise<string | null>;
  /** Has a screen reader say something that only the eye would notice. Never fails. */
  announce(text: string): void;
  /** Has a screen reader go on from this part of the screen. Never fails. */
  focusOn(part: HostInstance): void;
  /** The application's page in the phone's settings; resolves once it is open. */
  openApplicationSettings(): Promise<void>;
};
