import { he } from '@/i18n/he';
import { useBackButton } from '@/platform/back-button/use-back-button';
import { AppHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { PageIntro, PillIcon, Screen, Stack, space, Txt, useTheme } from '@/ui';
import { ItemForm } from './item-form';
import { RoutineView } from './routine-view';
import { useRoutine } from './use-routine';

/** Vitamins, supplements and regular medicines: what is due today, and the plan behind it. */
export function SupplementsScreen() {
  const { supplements } = he;
  const { colors } = useTheme();
  const routine = useRoutine();
  const { editor } = routine;
  const { today } = useApp();
  useBackButton(editor !== null, routine.closeEditor);
  return (
    // The key makes each view start at its top, and so does each day: in the morning, the page would
    // still show the evening's dose.
    <Screen key={editor ? 'form' : today}>
      <AppHeader />
      <PageIntro
        title={supplements.title}
        subtitle={supplements.routineSubtitle}
        icon={<PillIcon size={24} color={colors.onActionAlt} />}
      />
      <Stack gap={space.lg}>
        {editor ? (
          <ItemForm item={editor.item} routine={routine} />
        ) : (
          <RoutineView routine={routine} />
        )}
        <Stack gap={space.xs}>
          <Txt variant="caption" tone="muted">
            {supplements.noComparison}
          </Txt>
          <Txt variant="caption" tone="muted">
            {supplements.noDoseAdvice}
          </Txt>
        </Stack>
      </Stack>
    </Screen>
  );
}
