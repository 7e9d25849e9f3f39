import { useApp } from '@/screen/use-app';
import { hasActiveSmokerProfile } from './smoking-status';

/** `hasActiveSmokerProfile` for the open record. */
export function useIsSmoker(): boolean {
  const { profile, session } = useApp();
  return hasActiveSmokerProfile(profile, session.ownerId, session.isDemo);
}
