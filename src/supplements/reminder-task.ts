import { notifications } from '@/platform/notifications';
import { processReminderPress } from './reminder-actions';

notifications.answerInBackground('ovra-supplement-action', processReminderPress);
