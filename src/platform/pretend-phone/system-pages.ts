import { notifyChange, onReset } from './persistent-state';

/** Pages of the phone's settings that the application can open. */
type SystemPage = 'application-settings' | 'usage-access' | 'battery-optimization' | 'exact-alarms';

let open: SystemPage | null = null;

function show(page: SystemPage | null) {
  open = page;
  notifyChange();
}

onReset(() => {
  open = null;
});

export const systemPages = {
  open: show,
  current: () => open,
  close: () => show(null),
};
