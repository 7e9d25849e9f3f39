import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { formatNumber, formatRange, ltr } from '@/i18n/format';

import { he } from '@/i18n/he';
import {
  acknowledgePress,
  Badge,
  Card,
  FlameIcon,
  hitTarget,
  type IconProps,
  JournalIcon,
  LabIcon,
  Pressable,
  pressed,
  Row,
  Stack,
  type StatusTone,
  space,
  Txt,
  useTheme,
  WaterIcon,
} from '@/ui';
import type { RecommendationOutcome } from '../guidance/recommendations';
import { GoalDetails } from './goal-details';

export type GoalDomain = RecommendationOutcome['domain'];

const ICONS: Record<GoalDomain, ComponentType<IconProps>> = {
  energy: FlameIcon,
  protein: LabIcon,
  water: WaterIcon,
  fiber: JournalIcon,
};

type GoalCardProps = {
  domain: GoalDomain;
  outcome: RecommendationOutcome;
  expanded: boolean;
  onToggle: () => void;
};

/** The result of one rule; expanded, it also shows what the result is based on. */
export function GoalCard({ domain, outcome, expanded, onToggle }: GoalCardProps) {
  const { colors } = useTheme();
  const Icon = ICONS[domain];
  const { goals, rules, uiSettings } = he;
  const explanations = new Map(Object.entries(rules.explain));
  const value = valueText(outcome);
  const explanation = explanations.get(outcome.explanationKey.split('.').at(-1) ?? '');
  return (
    <Card style={expanded ? { borderColor: colors.borderStrong, borderWidth: 1 } : null}>
      <Stack>
        <Pressable
          role="button"
          aria-label={goals[domain]}
          // The label hides the content from screen readers, so the value is given here.
          aria-valuetext={value === NO_VALUE ? undefined : `${value} ${outcome.unit}`}
          accessibilityHint={explanation}
          aria-expanded={expanded}
          onPressIn={acknowledgePress}
          onPress={onToggle}
          style={(state) => [styles.header, state.pressed && pressed]}
        >
          <Row gap={space.md} align="flex-start">
            <Icon />
            <Stack gap={space.xs} style={styles.name}>
              <Txt variant="h3" weight="bold">
                {goals[domain]}
              </Txt>
              <StatusBadge status={outcome.status} />
            </Stack>
            <Stack gap={0} style={styles.value}>
              <Txt variant="h2" weight="black" tone="faint" accessibilityRole="text">
                {value}
              </Txt>
              <Txt variant="tiny" tone="faint">
                {ltr(outcome.unit)}
              </Txt>
            </Stack>
          </Row>
          {explanation ? (
            <Txt variant="bodySm" tone="muted">
              {explanation}
            </Txt>
          ) : null}
          <Txt variant="caption" tone="info">
            {expanded ? uiSettings.hideDetails : uiSettings.showDetails}
          </Txt>
        </Pressable>
        {expanded ? <GoalDetails outcome={outcome} /> : null}
      </Stack>
    </Card>
  );
}

const NO_VALUE = '—';

function valueText({ value, range }: RecommendationOutcome): string {
  if (value !== null) return formatNumber(value);
  return range ? formatRange(range.low, range.high) : NO_VALUE;
}

function StatusBadge({ status }: Pick<RecommendationOutcome, 'status'>) {
  const { common, goals } = he;
  const badges: Record<typeof status, { label: string; tone: StatusTone }> = {
    'needs-data': { label: common.required, tone: 'warning' },
    'not-eligible': { label: goals.notActive, tone: 'danger' },
    'overridden-by-instruction': { label: goals.sourceProfessional, tone: 'info' },
    'rule-not-approved': { label: goals.referenceOnly, tone: 'warning' },
  };
  return <Badge {...badges[status]} />;
}

const styles = StyleSheet.create({
  header: { minHeight: hitTarget, gap: space.sm },
  name: { flex: 1, minWidth: 0, alignItems: 'flex-start' },
  value: { alignItems: 'flex-end' },
});
