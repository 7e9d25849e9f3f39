import { useApp } from '@/screen/use-app';
import { hasActiveSmokerProfile } from './smoking-status';

export function useIsSmoker(): boolean {
  const { profile, session } = useApp();
  return hasActiveSmokerProfile(profile, session.ownerId, session.isDemo);
}
