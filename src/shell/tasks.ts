/**
 * The phone may start the application without a screen to run one of these. Each has to be defined
 * before the router loads.
 */
import '@/habits/quick-actions/quick-action-task';
import '@/habits/supplements/reminder-task';
import '@/health/background-steps';
import '@/sleep/alarm/alarm-task';
