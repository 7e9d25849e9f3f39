import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Badge, Button, Card, Stack, Txt, useTheme } from '@/ui';
import { MealPhoto } from '../../photos/meal-photo';
import type { MealCapture } from '../use-meal-capture';

export function Analyzing({ capture }: { capture: MealCapture }) {
  const { common, meal } = he;
  const { colors } = useTheme();
  return (
    <Card>
      <Stack>
        <MealPhoto uri={capture.photo} />
        <ActivityIndicator role="progressbar" aria-label={meal.analyzing} color={colors.action} />
        <Txt variant="bodySm" tone="muted">
          {meal.analyzingHint}
        </Txt>
        {/* Invisible until the draft is saved, so that the layout does not jump. */}
        <View style={[styles.badge, !capture.draft && styles.hidden]}>
          <Badge tone="success" icon="✓" label={meal.draftSaved} />
        </View>
        <Button variant="ghost" label={common.cancel} onPress={capture.cancelMealCapture} />
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ badge: { flexDirection: 'row' }, hidden: { opacity: 0 } });
