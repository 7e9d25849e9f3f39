import { Image, StyleSheet, View } from 'react-native';
import { radius, useTheme } from '@/ui';
import { EXERCISE_PHOTOGRAPHS } from '../../exercise-photographs';
import { EXERCISE_POSTERS } from '../../exercise-posters';
import type { StudioAppearance } from '../../studio-appearance';
import { ExercisePhotograph } from './exercise-photograph';

type StepPosterProps = { mediaKey: string; size: number; appearance: StudioAppearance };

/** A step's thumbnail. Renders nothing for steps without a poster. */
export function StepPoster({ mediaKey, size, appearance }: StepPosterProps) {
  const { colors } = useTheme();
  const source = EXERCISE_POSTERS[mediaKey];
  if (!source) return null;
  const photograph =
    appearance === 'neutral' ? undefined : EXERCISE_PHOTOGRAPHS[mediaKey]?.[appearance];
  const poster = (
    <Image source={source} resizeMode="contain" style={{ width: size, height: size }} />
  );
  return (
    <View aria-hidden style={[styles.frame, { backgroundColor: colors.surfaceAlt }]}>
      {photograph ? (
        <ExercisePhotograph
          key={`${mediaKey}:${appearance}`}
          source={photograph}
          fallback={poster}
          size={size}
          testID={`exercise-realistic-thumbnail-${mediaKey.replace('#', '-')}`}
        />
      ) : (
        poster
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 0, borderRadius: radius.md, overflow: 'hidden' },
});
