import { useRouter } from 'expo-router';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Row, SectionHeader, Stack, StateView, space } from '@/ui';
import { WorkoutLibraryCard, type WorkoutLibraryCardProps } from './library-card';
import { useIsWideLibrary } from './use-is-wide-library';
import type { Library } from './use-library';
import { useProgressiveRendering } from './use-progressive-rendering';

/** The workouts that pass the filter, or a way back to all of them. */
export function Results({ filter, favorites, workouts, resetFilter }: Library) {
  const { workoutFavorites, workoutLibrary } = he;
  const { height } = useWindowDimensions();
  const cardWidth = useIsWideLibrary() ? styles.half : styles.whole;
  const rendered = useProgressiveRendering(workouts, filter);
  const emptyState = filter.savedOnly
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
      {/* Android has no view of its own for a plain one, and would announce nothing. */}
      <View aria-live="polite" collapsable={false}>
        <SectionHeader
          title={workoutLibrary.discover}
          subtitle={fill(workoutLibrary.results, { count: workouts.length })}
        />
      </View>
      {workouts.length === 0 ? (
        <StateView state="empty" {...emptyState} onAction={resetFilter} />
      ) : null}
      <Row
        wrap
        gap={space.md}
        align="stretch"
        justify="space-between"
        // Keeps what follows the list off screen until the list has its full height.
        style={rendered.length < workouts.length && { minHeight: height }}
      >
        {rendered.map((exercise) => (
          <Result key={exercise.id} exercise={exercise} favorites={favorites} style={cardWidth} />
        ))}
      </Row>
    </Stack>
  );
}

type ResultProps = Pick<Library, 'favorites'> & Pick<WorkoutLibraryCardProps, 'exercise' | 'style'>;

/** A component of its own, so that toggling one favourite doesn't re-render the other cards. */
function Result({ exercise, favorites, style }: ResultProps) {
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
