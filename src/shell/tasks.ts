/**
 * Defines the background tasks. Imported before the router, since the phone may start the
 * application without a screen to run one of them.
 */
import '@/steps/background/background-steps';
import '@/quick-actions/quick-action-task';
import '@/sleep/alarm/alarm-task';
import '@/supplements/reminder-task';
