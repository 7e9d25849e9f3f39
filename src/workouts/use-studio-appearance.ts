import { useApp } from '@/screen/use-app';
import { resolveStudioAppearance, type StudioAppearance } from './studio-appearance';

/** Whom the workout pictures show to the person who uses the application. */
export function useStudioAppearance(): StudioAppearance {
  const { session, settings, profile } = useApp();
  return resolveStudioAppearance(
    settings.studioAppearanceByOwner?.[session.ownerId],
    profile?.physiologicalSex,
    !session.isDemo,
  );
}
