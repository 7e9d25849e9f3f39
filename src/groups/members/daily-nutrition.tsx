import { StyleSheet, View } from 'react-native';
import type { MemberRecord } from '@/api/group-schemas';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { Row, radius, space, Txt, useTheme } from '@/ui';
import { memberDailyNutrition } from './member-shares';

/** The calories that a member recorded today; renders nothing when they hide their meals. */
export function GroupDailyNutrition({ member }: { member: MemberRecord }) {
  const { timeZone, today } = useApp();
  const { colors } = useTheme();
  const { groups, profile } = he;
  const { visible, stale, calories, complete } = memberDailyNutrition(member, today, timeZone);
  const hidesNumbers = useHidesNumbers();
  if (!visible || hidesNumbers) return null;
  const missing = stale ? profile.friendNotUpdatedToday : groups.caloriesNoData;
  return (
    <View
      testID={`group-member-calories-${member.userId}`}
      style={[styles.box, { backgroundColor: colors.actionAlt }]}
    >
      <Txt variant="caption" tone="onActionAlt">
        {groups.recordedCalories}
      </Txt>
      {calories === null ? (
        <Txt variant="bodySm" weight="medium" tone="onActionAlt">
          {missing}
        </Txt>
      ) : (
        <>
          <Row wrap align="baseline" gap={space.xs}>
            <Txt variant="h2" weight="black" tone="onActionAlt" accessibilityRole="text">
              {formatNumber(calories)}
            </Txt>
            <Txt variant="bodySm" tone="onActionAlt">
              {groups.calorieUnit}
            </Txt>
          </Row>
          {complete ? null : (
            <Txt variant="caption" tone="warning">
              {groups.partialCalories}
            </Txt>
          )}
          <Txt variant="caption" tone="onActionAlt">
            {groups.recordedCaloriesNote}
          </Txt>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: space.xxs, padding: space.md, borderRadius: radius.md },
});
