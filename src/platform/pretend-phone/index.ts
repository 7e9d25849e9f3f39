import { application } from './app-state';
import { backgroundTasks } from './background-tasks';
import { subscribe } from './keep';
import { keepTime } from './notifications/delivery';
import { tray } from './notifications/tray';
import { permissions } from './permissions';
import { systemPages } from './system-pages';

/**
 * What a person does with a real phone, for the page that draws it and for tests. The services that
 * the application sees are beside this, a file a facility.
 */
const pretendPhone = {
  application,
  notifications: tray,
  permissions,
  backgroundTasks,
  systemPages,
  subscribe,
};

export type PretendPhone = typeof pretendPhone;

declare global {
  interface Window {
    pretendPhone?: PretendPhone;
  }
}

if (typeof window !== 'undefined') window.pretendPhone = pretendPhone;

// The application was closed when these were due, so it has no say in whether they are shown.
keepTime(false);

export { appStateService } from './app-state';
export { backgroundTaskService } from './background-tasks';
export { notificationService } from './notifications/service';
export { systemPages } from './system-pages';
