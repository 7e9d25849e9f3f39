import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Banner } from '@/ui';

/**
 * For older accounts, which may have a record on another phone: nobody should think that it is lost,
 * or rely on alarms and reminders that were only set there.
 */
export function OtherPhoneNote() {
  const { onboarding } = he;
  const { today } = useApp();
  const { createdAt } = useSession().user ?? {};
  if (!createdAt || createdAt.slice(0, 10) >= addDays(today, -1)) return null;
  return <Banner title={onboarding.otherPhoneTitle} body={onboarding.otherPhoneBody} />;
}
