import type { ComponentType } from 'react';
import { fill } from '@/i18n/fill';
import { formatRange, formatVolume } from '@/i18n/format';
import { he } from '@/i18n/he';
import {
  Badge,
  Disclosure,
  FlameIcon,
  type IconProps,
  JournalIcon,
  LabIcon,
  type StatusTone,
  Txt,
  WaterIcon,
} from '@/ui';
import type { RecommendationOutcome } from '../guidance/recommendations';
import { ReferenceDetails } from './reference-details';

const ICONS: Record<RecommendationOutcome['domain'], ComponentType<IconProps>> = {
  energy: FlameIcon,
  protein: LabIcon,
  water: WaterIcon,
  fiber: JournalIcon,
};

/** What the literature gives for a day; null where it gives nothing. */
export function referenceText({ domain, value, range }: RecommendationOutcome): string | null {
  const { common, goals } = he;
  const ends = range ?? (value === null ? null : { low: value, high: value });
  if (!ends) return null;
  const unit = domain === 'energy' ? common.kcal : common.grams;
  const amount =
    domain === 'water' ? formatVolume(ends.high) : `${formatRange(ends.low, ends.high)} ${unit}`;
  return fill(goals.perDay, { value: amount });
}

/** One line, which opens what the amount rests on. */
export function Reference({ outcome }: { outcome: RecommendationOutcome }) {
  const { goals } = he;
  const Icon = ICONS[outcome.domain];
  const amount = referenceText(outcome);
  const badge = BADGES[outcome.status];
  return (
    <Disclosure
      title={outcome.domain === 'water' ? goals.totalWater : goals[outcome.domain]}
      leading={<Icon />}
      trailing={amount ? <Txt weight="bold">{amount}</Txt> : badge && <Badge {...badge} />}
    >
      <ReferenceDetails outcome={outcome} />
    </Disclosure>
  );
}

const BADGES: Partial<
  Record<RecommendationOutcome['status'], { label: string; tone: StatusTone }>
> = {
  'needs-data': { label: he.common.required, tone: 'warning' },
  'not-eligible': { label: he.goals.notActive, tone: 'danger' },
};
