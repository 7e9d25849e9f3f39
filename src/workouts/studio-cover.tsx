import { useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useApp } from '@/shell/use-app';
import { Txt } from '@/ui';
import type { ExerciseCategory } from './catalogue';
import { coverCrop } from './cover-crop';
import { resolveStudioAppearance, type StudioAppearance } from './studio-appearance';
import { STUDIO_COVERS } from './studio-covers';
import { useAccountReadyOwner } from './use-account-ready-owner';

type StudioCoverProps = { category?: ExerciseCategory; style?: StyleProp<ViewStyle> };

/** Where the person, or the empty chair, stands in the picture. */
function focusOf(category: ExerciseCategory, appearance: StudioAppearance): number {
  if (appearance === 'neutral') return 0.7;
  if (category !== 'chair') return 0.5;
  return appearance === 'female' ? 0.57 : 0.7;
}

/** The mood picture of a kind of workout. It looks the same in both colour schemes. */
export function StudioCover({ category = 'chair', style }: StudioCoverProps) {
  const { session, settings, profile, strings } = useApp();
  const appearance = resolveStudioAppearance(
    settings.studioAppearanceByOwner?.[session.ownerId],
    profile?.physiologicalSex,
    useAccountReadyOwner() !== null,
  );
  const [frame, setFrame] = useState({ width: 0, height: 0 });
  const picture = STUDIO_COVERS[category]?.[appearance];
  const proportion = category === 'conditioning' ? 1 : 1.5;
  const texts = strings.workoutEditorial;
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
      onLayout={({ nativeEvent }) => setFrame(nativeEvent.layout)}
    >
      {picture && frame.width > 0 ? (
        <>
          <Image
            key={`${category}-${appearance}`}
            accessible
            role="img"
            aria-label={descriptions[appearance]}
            source={picture}
            style={[styles.picture, coverCrop(frame, proportion, focusOf(category, appearance))]}
          />
          <View style={styles.caption}>
            <Txt variant="tiny" style={styles.captionText}>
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
});
