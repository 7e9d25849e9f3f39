import { he } from '@/i18n/he';
import type { StatusTone } from '@/ui';
import type { ReminderSyncStatus } from '../reminder-schedule';

export type Notice = { tone: StatusTone; title: string };

/** The notice after an item was saved, which also tells if its reminders could not be planned. */
export function noticeAfterSaving(status: ReminderSyncStatus, waitsForSwitch: boolean): Notice {
  const texts = he.supplements;
  switch (status) {
    case 'capacity-exceeded':
      return { tone: 'danger', title: texts.reminderCapacityExceeded };
    case 'failed':
    case 'stale-owner':
      return { tone: 'danger', title: texts.reminderScheduleFailed };
    // A missing permission is shown by the delivery notice.
    case 'no-permission':
    case 'scheduled':
      return { tone: 'success', title: waitsForSwitch ? texts.reminderGlobalOff : texts.savedItem };
  }
}
