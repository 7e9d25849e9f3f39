import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useScreenHeading } from '@/platform/screen-focus/use-screen-heading';
import { IconTile } from './icon-tile';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { space } from './theme';

type PageIntroProps = {
  title: string;
  subtitle?: string;
  /** A short line above the title. */
  eyebrow?: string;
  icon?: ReactNode;
};

/** The heading of a page. Screen readers start here. */
export function PageIntro({ title, subtitle, eyebrow, icon }: PageIntroProps) {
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
      {icon ? <IconTile size={48}>{icon}</IconTile> : null}
    </Row>
  );
}

const styles = StyleSheet.create({
  intro: { marginBottom: space.xxl },
  texts: { flex: 1, minWidth: 0 },
  subtitle: { maxWidth: 620 },
});
