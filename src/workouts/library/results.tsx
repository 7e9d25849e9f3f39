import { useRouter } from 'expo-router';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Row, SectionHeader, Stack, StateView, space } from '@/ui';
import { WorkoutLibraryCard, type WorkoutLibraryCardProps } from './library-card';
import { useGradually } from './use-gradually';
import { useIsWide } from './use-is-wide';
import type { Library } from './use-library';

export function Results({ choice, favorites, workouts, reset }: Library) {
  const { workoutFavorites, workoutLibrary } = he;
  const { height } = useWindowDimensions();
  const cardWidth = useIsWide() ? styles.half : styles.whole;
  const shown = useGradually(workouts, choice);
  const nothing = choice.savedOnly
    ? {
        title: workoutFavorites.emptyTitle,
        body: workoutFavorites.emptyBody,
        actionLabel: workoutFavorites.showAll,
      }
    : {
        title: workoutLibrary.emptyTitle,
        body: workoutLibrary.emptyBody,
        actionLabel: workoutLibrary.resetFilters,
      };
  return (
    <Stack gap={space.sm}>
      <View aria-live="polite">
        <SectionHeader
          title={workoutLibrary.discover}
          subtitle={fill(workoutLibrary.results, { count: workouts.length })}
        />
      </View>
      {workouts.length === 0 ? <StateView state="empty" {...nothing} onAction={reset} /> : null}
      <Row
        wrap
        gap={space.md}
        align="stretch"
        justify="space-between"
        // What follows the list begins below the window, and nobody sees it move.
        style={shown.length < workouts.length && { minHeight: height }}
      >
        {shown.map((exercise) => (
          <Choice key={exercise.id} exercise={exercise} favorites={favorites} style={cardWidth} />
        ))}
      </Row>
    </Stack>
  );
}

type ChoiceProps = Pick<Library, 'favorites'> & Pick<WorkoutLibraryCardProps, 'exercise' | 'style'>;

/** On its own, so that one heart does not draw all the other cards again. */
function Choice({ exercise, favorites, style }: ChoiceProps) {
  const router = useRouter();
  return (
    <WorkoutLibraryCard
      exercise={exercise}
      onPress={() => router.push(`/workout/${exercise.id}`)}
      saved={favorites.saved.includes(exercise.id)}
      favoriteDisabled={favorites.isDisabled}
      onToggleFavorite={() => favorites.toggle(exercise.id)}
      style={style}
    />
  );
}

const styles = StyleSheet.create({ half: { width: '49%' }, whole: { width: '100%' } });
