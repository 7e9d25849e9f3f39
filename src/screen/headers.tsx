import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { Path } from 'react-native-svg';
import { he } from '@/i18n/he';
import { useScreenHeading } from '@/platform/screen-focus/use-screen-heading';
import {
  Avatar,
  Badge,
  fontSize,
  hitTarget,
  IconFrame,
  lineHeight,
  Pressable,
  pressed,
  Row,
  radius,
  space,
  Txt,
  useTextGrowth,
  useTheme,
  Wordmark,
} from '@/ui';
import { useApp } from './use-app';
import { SIGN_IN, useOpenOwn } from './use-open-own';

/** Header of the tabs: profile picture and wordmark. `subtitle` is not used by a screen yet. */
export function AppHeader({ subtitle }: { subtitle?: string }) {
  const { profile, session } = useApp();
  const { colors } = useTheme();
  const openOwn = useOpenOwn();
  return (
    <Row justify="space-between" style={[styles.appHeader, { borderColor: colors.border }]}>
      <Pressable
        role="button"
        aria-label={he.a11y.openProfile}
        hitSlop={8}
        onPress={() => openOwn('/profile')}
        style={(state) => [styles.profile, state.pressed && pressed]}
      >
        <Row wrap>
          <Avatar
            name={profile?.displayName || he.refresh.profile}
            uri={profile?.avatarUri}
            size={40}
          />
          {session.isDemo ? <Badge label={he.common.exampleProfile} tone="demo" /> : null}
        </Row>
      </Pressable>
      <Row gap={space.md} style={styles.shrinking}>
        {subtitle ? (
          <Txt variant="caption" tone="muted" style={styles.shrinking}>
            {subtitle}
          </Txt>
        ) : null}
        <Wordmark width={92} height={40} />
      </Row>
    </Row>
  );
}

/** Goes back, or to the first screen when there is no history. */
export function useGoBack(): () => void {
  const { session } = useApp();
  const router = useRouter();
  const home = session.isDemo ? SIGN_IN : '/';
  return () => (router.canGoBack() ? router.back() : router.replace(home));
}

type SubScreenHeaderProps = {
  title: string;
  subtitle?: string;
  /** Replaces the default action of the back button. */
  onBack?: () => void;
};

/** Header of every screen that is not a tab: its title and a back button. */
export function SubScreenHeader({ title, subtitle, onBack }: SubScreenHeaderProps) {
  const { common } = he;
  const { colors } = useTheme();
  const goBack = useGoBack();
  const heading = useScreenHeading();
  // Limited so that the longest word fits beside the button on the smallest phone.
  const growth = useTextGrowth(1.65);
  return (
    <View style={[styles.subHeader, { borderColor: colors.border }]}>
      <Row gap={space.lg} justify="space-between">
        <Txt
          ref={heading}
          variant="h1"
          weight="black"
          allowFontScaling={false}
          style={[
            styles.title,
            { fontSize: fontSize.h1 * growth, lineHeight: lineHeight.h1 * growth },
          ]}
        >
          {title}
        </Txt>
        <Pressable
          role="button"
          aria-label={common.back}
          hitSlop={12}
          onPress={onBack ?? goBack}
          style={(state) => [
            styles.back,
            { backgroundColor: colors.surface, borderColor: colors.border },
            state.pressed && pressed,
          ]}
        >
          <BackArrow />
        </Pressable>
      </Row>
      {subtitle ? (
        <Txt variant="bodySm" tone="muted" style={styles.subtitle}>
          {subtitle}
        </Txt>
      ) : null}
    </View>
  );
}

/** Points right, which is backwards in a right-to-left layout. */
function BackArrow() {
  return (
    <IconFrame size={22} defaultColor="text">
      <Path
        d="M5 12h14M13 6l6 6-6 6"
        strokeWidth={1.7}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </IconFrame>
  );
}

const styles = StyleSheet.create({
  appHeader: {
    marginBottom: space.xxl,
    paddingTop: space.xs,
    paddingBottom: space.md,
    borderBottomWidth: 1,
  },
  profile: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    justifyContent: 'center',
    flexShrink: 1,
  },
  shrinking: { flexShrink: 1 },
  subHeader: {
    gap: space.sm,
    marginBottom: space.xxl,
    paddingTop: space.sm,
    paddingBottom: space.lg,
    borderBottomWidth: 1,
  },
  title: { flex: 1 },
  back: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    borderWidth: 1,
  },
  subtitle: { maxWidth: 680 },
});
