import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { radius, space, Txt, useTheme } from '@/ui';
import { gramsText } from './nutrition-text';

type MealMacroTileProps = {
  label: string;
  /** In grams; null is not known. */
  value: number | null;
  goal?: number | null;
  testID?: string;
};

const NARROWEST = 112;

/** One of the totals on a card in the brand's colours. */
export function MealMacroTile({ label, value, goal, testID }: MealMacroTileProps) {
  const { common } = he;
  const { colors, textScale } = useTheme();
  return (
    <View
      testID={testID}
      style={[
        styles.tile,
        {
          flexBasis: NARROWEST * textScale,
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
