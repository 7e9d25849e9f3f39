import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { radius, space, Txt, useTheme } from '@/ui';
import { gramsText } from './nutrition-text';

type MealMacroTileProps = {
  label: string;
  /** In grams; null if unknown. */
  value: number | null;
  goal?: number | null;
  testID?: string;
};

const MIN_WIDTH = 112;

/** One nutrient of `MealCaptureSummary`. */
export function MealMacroTile({ label, value, goal, testID }: MealMacroTileProps) {
  const { common } = he;
  const { colors, textScale } = useTheme();
  return (
    <View
      testID={testID}
      style={[
        styles.tile,
        {
          flexBasis: MIN_WIDTH * textScale,
          backgroundColor: colors.actionAlt,
          borderColor: colors.border,
        },
      ]}
    >
      <Txt variant="caption" tone="onActionAlt">
        {label}
      </Txt>
      <Txt variant="bodySm" weight="bold" tone="onActionAlt">
        {gramsText(value)}
      </Txt>
      {goal ? (
        <Txt variant="tiny" tone="onActionAlt">
          {`${common.of} ${gramsText(goal)}`}
        </Txt>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    paddingHorizontal: 7,
    paddingVertical: space.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
});
