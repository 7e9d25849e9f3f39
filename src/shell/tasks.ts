/**
 * The phone may start the application without a screen to run one of these. Each has to be defined
 * before the router loads.
 */
import '@/quick-actions/quick-action-task';
import '@/supplements/reminder-task';
import '@/steps/background/background-steps';
import '@/sleep/alarm/alarm-task';
