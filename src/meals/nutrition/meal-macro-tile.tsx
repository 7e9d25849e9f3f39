import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { radius, space, Txt, useTheme, withAlpha } from '@/ui';
import { gramsText } from './nutrition-text';

type MealMacroTileProps = {
  label: string;
  /** In grams; null is not known. */
  value: number | null;
  goal?: number | null;
  testID?: string;
};

/** Four of them stand side by side on a phone, unless the text is large. */
const NARROWEST = 76;

/** One of the totals on a card in the brand's colours. */
export function MealMacroTile({ label, value, goal, testID }: MealMacroTileProps) {
  const { common } = he;
  const { colors, textScale } = useTheme();
  return (
    <View
      testID={testID}
      style={[
        styles.tile,
        { flexBasis: NARROWEST * textScale, borderColor: withAlpha(colors.onBrandSurface, 0.25) },
      ]}
    >
      <Txt variant="caption" tone="onBrandMuted">
        {label}
      </Txt>
      <Txt variant="bodySm" weight="bold" tone="onBrand">
        {gramsText(value)}
      </Txt>
      {goal ? (
        <Txt variant="tiny" tone="onBrandMuted">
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
