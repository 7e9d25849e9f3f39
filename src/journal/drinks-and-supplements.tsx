import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatVolume, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { isSettled, type SupplementDose } from '@/supplements/doses';
import {
  Badge,
  Card,
  Chevron,
  Divider,
  hitTarget,
  PillIcon,
  Pressable,
  pressed,
  space,
  Txt,
  useTheme,
  WaterIcon,
} from '@/ui';
import type { JournalDay } from './read-journal';

type DrinksAndSupplementsProps = { day: JournalDay; onOpenDrinks: () => void };

/** The day's drinks and supplements, with links to where they are logged. */
export function DrinksAndSupplements({ day, onOpenDrinks }: DrinksAndSupplementsProps) {
  const { journal } = he;
  const { colors } = useTheme();
  const router = useRouter();
  return (
    <Card padded={false}>
      <Line
        label={journal.drinks}
        icon={<WaterIcon color={colors.domainWater} />}
        onPress={onOpenDrinks}
      >
        <Txt weight="bold">{formatVolume(day.hydration.beveragesMl)}</Txt>
      </Line>
      {day.doses.length > 0 ? (
        <>
          <Divider />
          <Line
            label={journal.supplements}
            icon={<PillIcon color={colors.domainLabs} />}
            onPress={() => router.push({ pathname: '/vitamins-tab', params: { date: day.date } })}
          >
            {day.doses.map((dose) => (
              <DoseBadge key={`${dose.item.id} ${dose.slot}`} dose={dose} />
            ))}
          </Line>
        </>
      ) : null}
    </Card>
  );
}

type LineProps = { label: string; icon: ReactNode; onPress: () => void; children: ReactNode };

function Line({ label, icon, onPress, children }: LineProps) {
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={(state) => [styles.line, state.pressed && pressed]}
    >
      {icon}
      <Txt style={styles.label}>{label}</Txt>
      <View style={styles.values}>{children}</View>
      <Chevron />
    </Pressable>
  );
}

/** A dose that was taken has a tick, one that is still to come its time. */
function DoseBadge({ dose: { item, time, log } }: { dose: SupplementDose }) {
  const { skipped } = he.supplements;
  if (log?.status === 'taken') return <Badge tone="success" icon="✓" label={item.name} />;
  if (isSettled(log)) return <Badge label={`${item.name} · ${skipped}`} />;
  return <Badge label={time ? `${item.name} · ${ltr(time)}` : item.name} />;
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: hitTarget,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
  },
  label: { flexShrink: 1 },
  values: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: '55%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: space.xs,
  },
});
