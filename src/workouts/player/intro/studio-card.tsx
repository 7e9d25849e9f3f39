import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Exercise } from '@/catalogue';
import { he } from '@/i18n/he';
import { Card, Divider, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { workoutFacts } from '../../library/workout-facts';
import { StudioCover } from '../../studio-cover';

/** The workout's cover, name, summary and key facts. */
export function StudioCard({ exercise }: { exercise: Exercise }) {
  const { textScale } = useTheme();
  const isWide = useWindowDimensions().width >= 800;
  const isBeside = isWide && textScale <= 1.1;
  const { duration, steps, level } = workoutFacts(exercise);
  return (
    <Card padded={false} style={[styles.card, isBeside && styles.beside]}>
      <View style={[isBeside ? styles.side : styles.top, { minHeight: isWide ? 240 : 140 }]}>
        <StudioCover category={exercise.category} style={StyleSheet.absoluteFill} />
      </View>
      <Stack gap={space.sm} style={styles.texts}>
        <Txt variant="tiny" weight="bold" tone="info" style={styles.studio}>
          {he.workoutEditorial.studio}
        </Txt>
        <Txt variant="h2" weight="black">
          {exercise.name}
        </Txt>
        <Txt tone="muted">{exercise.summary}</Txt>
        <Divider />
        <Row wrap gap={space.lg}>
          {[duration, steps, level].map((fact) => (
            <Txt key={fact} variant="bodySm" weight="medium">
              {fact}
            </Txt>
          ))}
        </Row>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderRadius: radius.lg },
  beside: { flexDirection: 'row' },
  top: { width: '100%' },
  side: { width: '40%' },
  texts: { flexGrow: 1, flexShrink: 1, padding: space.xl },
  studio: { letterSpacing: 2, writingDirection: 'ltr' },
});
