import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useApp } from '@/shell/use-app';
import {
  Banner,
  JournalIcon,
  Row,
  radius,
  SectionHeader,
  space,
  useTheme,
  WaterIcon,
  withAlpha,
} from '@/ui';
import { QuickAction } from './quick-action';
import type { QuickDrink } from './use-quick-drink';

export function QuickActions({ drink }: { drink: QuickDrink }) {
  const { hydration, refresh } = useApp().strings;
  const { colors, leading } = useTheme();
  const router = useRouter();
  return (
    <View style={[styles.section, { marginBottom: leading('bodySm') - space.md }]}>
      <SectionHeader title={refresh.quickActions} />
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
      {drink.confirmed ? (
        <View style={styles.over}>
          <View
            style={[
              styles.confirmation,
              {
                backgroundColor: colors.surface,
                boxShadow: `0 4px 16px ${withAlpha(colors.brandSurface, 0.2)}`,
              },
            ]}
          >
            <Banner tone="success" title={hydration.cupAdded} />
          </View>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: space.sm, zIndex: 1 },
  // Lies over the gap, which grows with the text, and the edge of the next card: were it part of
  // the page, it would push away the button that is about to be pressed again.
  over: {
    position: 'absolute',
    top: '100%',
    start: 0,
    end: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  confirmation: { borderRadius: radius.lg },
});
