import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, JournalIcon, Row, SectionHeader, space, useTheme, WaterIcon } from '@/ui';
import { QuickAction } from './quick-action';
import type { QuickDrink } from './use-quick-drink';

export function QuickActions({ drink }: { drink: QuickDrink }) {
  const { common, hydration, refresh } = he;
  const { colors } = useTheme();
  const router = useRouter();
  return (
    <View style={styles.section}>
      <View>
        <View style={drink.outcome !== 'none' && styles.covered}>
          <SectionHeader title={refresh.quickActions} />
        </View>
        {drink.outcome === 'none' ? null : (
          <View style={styles.over}>
            {drink.outcome === 'saved' ? (
              <Banner tone="success" title={hydration.cupAdded} />
            ) : (
              <Banner tone="warning" title={common.notSaved} />
            )}
          </View>
        )}
      </View>
      <Row gap={space.md} align="stretch">
        <QuickAction
          label={refresh.addWater}
          icon={<WaterIcon size={26} color={colors.domainWater} />}
          onPress={drink.add}
        />
        <QuickAction
          label={refresh.journal}
          icon={<JournalIcon size={26} color={colors.domainFood} />}
          onPress={() => router.push('/journal')}
        />
      </Row>
    </View>
  );
}

const ROOM_ABOVE = space.sm;

const styles = StyleSheet.create({
  section: { marginTop: ROOM_ABOVE },
  covered: { opacity: 0 },
  // Takes the place of the title and the room around it: the buttons, which may be pressed again at
  // once, stay where they are.
  over: {
    position: 'absolute',
    top: -(space.lg + ROOM_ABOVE),
    bottom: 0,
    start: 0,
    end: 0,
    justifyContent: 'center',
  },
});
