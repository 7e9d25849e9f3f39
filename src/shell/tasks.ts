/**
 * The phone may start the application without a screen to run one of these. Each has to be defined
 * before the router loads.
 */
import '@/habits/quick-actions/quick-action-task';
import '@/habits/supplements/reminder-task';
import '@/health/background-steps';
import '@/sleep/alarm/alarm-task';
import { loadNotifications } from '@/platform/notifications/load';

// An alarm that comes due while the application still starts has to come forward.
void loadNotifications();
