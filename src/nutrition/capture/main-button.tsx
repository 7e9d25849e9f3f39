import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useApp } from '@/shell/use-app';
import { Banner, Button, space, useTheme } from '@/ui';
import type { MealCapture } from './use-meal-capture';
import type { MealSaving } from './use-meal-saving';

type MainButtonProps = { capture: MealCapture; saving: MealSaving };

/** Below the page, however long it is: a meal that is right needs no scrolling. */
export function MainButton({ capture: { step, goTo }, saving }: MainButtonProps) {
  const { common, meal } = useApp().strings;
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  if (step !== 'review' && step !== 'share') return null;
  return (
    <View
      style={[
        styles.bar,
        {
          paddingBottom: space.md + bottom,
          backgroundColor: colors.surface,
          borderColor: colors.border,
        },
      ]}
    >
      {saving.hasFailed ? (
        <Banner tone="danger" title={meal.editSaveFailedTitle} body={meal.editSaveFailedBody} />
      ) : null}
      {step === 'review' ? (
        <Button
          size="lg"
          label={common.next}
          disabled={!saving.canSave}
          onPress={() => goTo('share')}
        />
      ) : (
        <Button
          size="lg"
          label={meal.confirmAndSave}
          loading={saving.isSaving}
          disabled={!saving.canSave}
          onPress={saving.save}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    gap: space.md,
    paddingTop: space.md,
    paddingHorizontal: space.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
