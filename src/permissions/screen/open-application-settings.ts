import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';

export const openApplicationSettings = () =>
  system.openApplicationSettings().catch(logFailure("opening the application's settings"));
