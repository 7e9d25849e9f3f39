import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, JournalIcon, Row, SectionHeader, Stack, space, useTheme, WaterIcon } from '@/ui';
import { QuickAction } from './quick-action';
import type { QuickDrink } from './use-quick-drink';

export function QuickActions({ drink }: { drink: QuickDrink }) {
  const { hydration, refresh } = he;
  const { colors } = useTheme();
  const router = useRouter();
  return (
    <View style={styles.section}>
      <SectionHeader title={refresh.quickActions} />
      <Stack gap={space.md}>
        <Row gap={space.md} align="stretch">
          <QuickAction
            label={refresh.addWater}
            icon={<WaterIcon size={26} color={colors.domainWater} />}
            repeats
            onPress={() => drink.add('tile')}
          />
          <QuickAction
            label={refresh.journal}
            icon={<JournalIcon size={26} color={colors.domainFood} />}
            onPress={() => router.push('/journal')}
          />
        </Row>
        {/* Not live: useQuickDrink announces each drink. */}
        {drink.isConfirmed ? (
          <Banner tone="success" title={hydration.cupAdded} isLive={false} />
        ) : null}
      </Stack>
    </View>
  );
}

const styles = StyleSheet.create({ section: { marginTop: space.sm } });
