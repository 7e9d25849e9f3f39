import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import { hasActiveSmokerProfile, type NavSection, sectionsForProfile } from '@/screen/navigation';
import { useApp } from '@/screen/use-app';
import {
  AdaptiveGrid,
  Card,
  MoreIcon,
  PageIntro,
  radius,
  Screen,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { SECTION_ICONS } from './section-icons';

const { tabs, smoking } = he;
const LABELS: Record<NavSection['key'], string> = {
  today: tabs.today,
  friends: tabs.friends,
  meals: tabs.journal,
  sleep: tabs.sleep,
  smoking: smoking.title,
  steps: tabs.steps,
  workout: tabs.workout,
  weight: tabs.weight,
  vitamins: tabs.vitamins,
  labs: tabs.labs,
  insights: tabs.insights,
  screenTime: tabs.screenTime,
};

/** Every section of the bar once more, larger. */
export function MoreScreen() {
  const { profile, session } = useApp();
  const { colors } = useTheme();
  const router = useRouter();
  const smoker = hasActiveSmokerProfile(profile, session.ownerId, session.isDemo);
  return (
    <Screen maxWidth={760}>
      <AppHeader />
      <PageIntro title={tabs.more} icon={<MoreIcon color={colors.action} />} />
      <AdaptiveGrid minItemWidth={160} gap={space.md}>
        {sectionsForProfile(smoker && profile ? profile.flags : null).map((section) => {
          const Icon = SECTION_ICONS[section.tabName];
          return (
            <Card
              key={section.key}
              padded={false}
              testID={`more-${section.key}`}
              accessibilityLabel={LABELS[section.key]}
              onPress={() => router.push(section.href)}
              style={styles.card}
            >
              <View style={[styles.tile, { backgroundColor: colors.actionAlt }]}>
                <Icon size={24} color={colors.action} />
              </View>
              <Txt variant="bodySm" weight="bold" numberOfLines={2}>
                {LABELS[section.key]}
              </Txt>
            </Card>
          );
        })}
      </AdaptiveGrid>
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 96,
    justifyContent: 'space-between',
    gap: space.xs,
    padding: space.md,
  },
  tile: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
});
