import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useIsSmoker } from '@/profile/use-is-smoker';
import { AppHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import {
  AdaptiveGrid,
  Card,
  IconTile,
  MoreIcon,
  PageIntro,
  Screen,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { type NavSection, sectionsForProfile } from './sections';

/** Lists the sections of the tab bar as larger cards. */
export function MoreScreen() {
  const { profile } = useApp();
  const smokes = useIsSmoker();
  const { colors } = useTheme();
  return (
    <Screen maxWidth={760}>
      <AppHeader />
      <PageIntro title={he.tabs.more} icon={<MoreIcon color={colors.action} />} />
      <AdaptiveGrid minItemWidth={160} gap={space.md}>
        {sectionsForProfile(smokes ? profile?.flags : null).map((section) => (
          <SectionCard key={section.key} section={section} />
        ))}
      </AdaptiveGrid>
    </Screen>
  );
}

function SectionCard({ section: { key, href, label, title = label, Icon } }: SectionCardProps) {
  const { colors } = useTheme();
  const router = useRouter();
  return (
    <Card
      padded={false}
      testID={`more-${key}`}
      accessibilityLabel={title}
      onPress={() => router.push(href)}
      style={styles.card}
    >
      <IconTile>
        <Icon size={24} color={colors.action} />
      </IconTile>
      <Txt variant="bodySm" weight="bold" numberOfLines={2}>
        {title}
      </Txt>
    </Card>
  );
}

type SectionCardProps = { section: NavSection };

const styles = StyleSheet.create({
  card: {
    minHeight: 96,
    justifyContent: 'space-between',
    gap: space.xs,
    padding: space.md,
  },
});
