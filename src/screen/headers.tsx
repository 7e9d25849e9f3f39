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

/**
 * Some screens stay open when nobody is signed in. The tabs and the profile don't, and the router
 * ignores an address that is closed.
 */
const SIGN_IN = '/login';

/** At the top of the main screens. */
export function AppHeader({ subtitle }: { subtitle?: string }) {
  const { profile, session } = useApp();
  const { colors } = useTheme();
  const router = useRouter();
  return (
    <Row justify="space-between" style={[styles.appHeader, { borderColor: colors.border }]}>
      <Pressable
        role="button"
        aria-label={he.a11y.openProfile}
        hitSlop={8}
        onPress={() => router.push(session.isDemo ? SIGN_IN : '/profile')}
        style={(state) => [styles.profile, state.pressed && pressed]}
      >
        <Row wrap>
          <Avatar
            name={profile?.displayName || he.refresh.profile}
            uri={profile?.avatarUri}
            size={40}
          />
          <ExampleMark />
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

/** A stranger looks at somebody who does not exist, and is told so. */
function ExampleMark() {
  const { session } = useApp();
  if (!session.isDemo) return null;
  return (
    <View style={styles.mark}>
      <Badge label={he.common.exampleProfile} tone="demo" />
    </View>
  );
}

/** Back to where the person came from; whoever opened an address directly goes home. */
export function useGoBack(): () => void {
  const { session } = useApp();
  const router = useRouter();
  const home = session.isDemo ? SIGN_IN : '/';
  return () => (router.canGoBack() ? router.back() : router.replace(home));
}

type SubScreenHeaderProps = {
  title: string;
  subtitle?: string;
  /** Takes the place of going back. */
  onBack?: () => void;
};

/** At the top of every other screen. */
export function SubScreenHeader({ title, subtitle, onBack }: SubScreenHeaderProps) {
  const { common } = he;
  const { colors } = useTheme();
  const goBack = useGoBack();
  const heading = useScreenHeading();
  // The longest word has to stand beside the button on the smallest phone.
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
      <ExampleMark />
      {subtitle ? (
        <Txt variant="bodySm" tone="muted" style={styles.subtitle}>
          {subtitle}
        </Txt>
      ) : null}
    </View>
  );
}

/** Points to where a Hebrew page begins. */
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
  mark: { alignItems: 'flex-start' },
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
