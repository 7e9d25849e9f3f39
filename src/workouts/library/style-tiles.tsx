import { StyleSheet } from 'react-native';
import type { ExerciseCategory } from '@/catalogue';
import { he, type Strings } from '@/i18n/he';
import {
  acknowledgePress,
  Pressable,
  pressed,
  Row,
  radius,
  SectionHeader,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { WorkoutCategoryIcon } from './icons';
import { useIsWideLibrary } from './use-is-wide-library';
import type { Library } from './use-library';

const LABELS = {
  chair: 'filterChair',
  seatedTaiChi: 'filterTaiChi',
  bands: 'filterBands',
  conditioning: 'filterConditioning',
} as const satisfies Record<ExerciseCategory, keyof Strings['workout']>;

const CATEGORIES = Object.keys(LABELS) as ExerciseCategory[];

/** The four workout categories as tiles; a second press clears the category. */
export function StyleTiles({ filter, updateFilter }: Library) {
  const { workout, workoutLibrary } = he;
  const { colors } = useTheme();
  const basis = useIsWideLibrary() ? styles.quarter : styles.half;
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={workoutLibrary.chooseStyle} subtitle={workoutLibrary.chooseStyleBody} />
      <Row wrap align="stretch">
        {CATEGORIES.map((category) => {
          const selected = category === filter.category;
          return (
            <Pressable
              key={category}
              role="button"
              aria-pressed={selected}
              accessibilityState={{ selected }}
              onPressIn={acknowledgePress}
              onPress={() => updateFilter({ category: selected ? 'all' : category })}
              style={(state) => [
                styles.tile,
                basis,
                {
                  backgroundColor: selected ? colors.actionAlt : colors.surface,
                  borderColor: selected ? colors.action : colors.border,
                },
                state.pressed && pressed,
              ]}
            >
              <WorkoutCategoryIcon category={category} size={28} color={colors.domainWorkout} />
              <Txt weight="bold">{workout[LABELS[category]]}</Txt>
              <Txt variant="caption" tone="muted">
                {workoutLibrary.styles[category]}
              </Txt>
            </Pressable>
          );
        })}
      </Row>
    </Stack>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    minHeight: 104,
    gap: space.xs,
    padding: space.md,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  half: { flexBasis: '40%' },
  quarter: { flexBasis: '20%' },
});
