import { useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ExerciseCategory } from '@/catalogue';
import { he } from '@/i18n/he';
import { fontSize, lineHeight, Txt } from '@/ui';
import { coverCrop } from './cover-crop';
import type { StudioAppearance } from './studio-appearance';
import { STUDIO_COVERS } from './studio-covers';
import { useStudioAppearance } from './use-studio-appearance';

type StudioCoverProps = { category?: ExerciseCategory; style?: StyleProp<ViewStyle> };

/** Below this width the caption has a fixed size: growing, it would cover the picture. */
const SMALL_WIDTH = 200;

/** The position of the person or the empty chair, as a fraction of the picture's width. */
function focusOf(category: ExerciseCategory, appearance: StudioAppearance): number {
  if (appearance === 'neutral') return 0.7;
  if (category !== 'chair') return 0.5;
  return appearance === 'female' ? 0.57 : 0.7;
}

/** The mood picture of a workout category, cropped into any frame. */
export function StudioCover({ category = 'chair', style }: StudioCoverProps) {
  const appearance = useStudioAppearance();
  const [measured, setMeasured] = useState({ width: 0, height: 0 });
  const { width, height } = StyleSheet.flatten(style) ?? {};
  const isSized = typeof width === 'number' && typeof height === 'number';
  const frame = isSized ? { width, height } : measured;
  const isSmall = frame.width < SMALL_WIDTH;
  const aspectRatio = category === 'conditioning' ? 1 : 1.5;
  const texts = he.workoutEditorial;
  const descriptions =
    category === 'conditioning'
      ? {
          female: texts.conditioningCoverDescription,
          male: texts.conditioningCoverDescriptionMale,
          neutral: texts.conditioningCoverDescriptionNeutral,
        }
      : {
          female: texts.coverDescription,
          male: texts.coverDescriptionMale,
          neutral: texts.coverDescriptionNeutral,
        };
  return (
    <View
      style={[styles.frame, style]}
      onLayout={isSized ? undefined : ({ nativeEvent }) => setMeasured(nativeEvent.layout)}
    >
      {frame.width > 0 ? (
        <>
          <Image
            key={`${category}-${appearance}`}
            accessible
            role="img"
            aria-label={descriptions[appearance]}
            source={STUDIO_COVERS[category][appearance]}
            style={[styles.picture, coverCrop(frame, aspectRatio, focusOf(category, appearance))]}
          />
          <View style={styles.caption}>
            <Txt
              variant="tiny"
              allowFontScaling={!isSmall}
              style={[styles.captionText, isSmall && styles.fixedText]}
            >
              {texts.coverCaption}
            </Txt>
          </View>
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', backgroundColor: '#D6CABB' },
  picture: { position: 'absolute', top: 0 },
  caption: {
    position: 'absolute',
    bottom: 12,
    start: 12,
    borderRadius: 6,
    paddingHorizontal: 8,
    paddingVertical: 4,
    backgroundColor: 'rgba(35,38,35,0.72)',
  },
  captionText: { color: '#F7F2E9' },
  fixedText: { fontSize: fontSize.tiny, lineHeight: lineHeight.tiny },
});
