import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useScreenHeading } from '@/platform/screen-focus/use-screen-heading';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { radius, space, useTheme } from './theme';

type PageIntroProps = {
  title: string;
  subtitle?: string;
  /** A short line above the title. */
  eyebrow?: string;
  icon?: ReactNode;
};

/** The heading of a page. Screen readers start here. */
export function PageIntro({ title, subtitle, eyebrow, icon }: PageIntroProps) {
  const { colors } = useTheme();
  const heading = useScreenHeading();
  return (
    <Row gap={space.lg} align="flex-start" style={styles.intro}>
      <Stack gap={space.xs} style={styles.texts}>
        {eyebrow ? (
          <Txt variant="caption" weight="medium" tone="info">
            {eyebrow}
          </Txt>
        ) : null}
        <Txt ref={heading} variant="h1" weight="black">
          {title}
        </Txt>
        {subtitle ? (
          <Txt variant="bodySm" tone="muted" style={styles.subtitle}>
            {subtitle}
          </Txt>
        ) : null}
      </Stack>
      {icon ? (
        <View aria-hidden style={[styles.tile, { backgroundColor: colors.actionAlt }]}>
          {icon}
        </View>
      ) : null}
    </Row>
  );
}

const styles = StyleSheet.create({
  intro: { marginBottom: space.xxl },
  texts: { flex: 1, minWidth: 0 },
  subtitle: { maxWidth: 620 },
  tile: {
    width: 48,
    height: 48,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
