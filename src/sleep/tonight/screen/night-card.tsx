import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useApp } from '@/screen/use-app';
import { Card, MoonIcon, Row, Stack, space, ThemeProvider, Txt } from '@/ui';

/** A card in dark colors in every theme. */
export function NightCard({ children }: PropsWithChildren) {
  const { textScale, reduceMotion } = useApp().settings;
  return (
    <ThemeProvider preference="dark" textScale={textScale} reduceMotion={reduceMotion}>
      <Card variant="brand">
        <Stack gap={space.xl}>{children}</Stack>
      </Card>
    </ThemeProvider>
  );
}

export function NightCardHeader({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Row align="flex-start" gap={space.md}>
      <Stack gap={space.xs} style={styles.texts}>
        <Txt variant="h1" weight="black">
          {title}
        </Txt>
        {children}
      </Stack>
      <MoonIcon size={28} />
    </Row>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, minWidth: 0 } });
