/**
 * The phone may start the application without a screen to run one of these. Each has to be defined
 * before the router loads.
 */
import '@/quick-actions/quick-action-task';
import '@/supplements/reminder-task';
import '@/steps/background/background-steps';
import '@/sleep/alarm/alarm-task';
import { loadNotifications } from '@/platform/notifications/load';

// An alarm that comes due while the application still starts has to come forward.
void loadNotifications();
