import { useApp } from '@/screen/use-app';
import { resolveStudioAppearance, type StudioAppearance } from './studio-appearance';

/** The appearance of the workout pictures for the current owner. */
export function useStudioAppearance(): StudioAppearance {
  const { session, settings, profile } = useApp();
  return resolveStudioAppearance(
    settings.studioAppearanceByOwner?.[session.ownerId],
    profile?.physiologicalSex,
    !session.isDemo,
  );
}
