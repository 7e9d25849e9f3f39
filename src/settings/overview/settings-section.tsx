import { type ComponentType, type PropsWithChildren, useState } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import {
  acknowledgePress,
  Card,
  Divider,
  hitTarget,
  type IconProps,
  Pressable,
  pressed,
  Stack,
  space,
  Txt,
} from '@/ui';

type SettingsSectionProps = PropsWithChildren<{
  title: string;
  summary: string;
  Icon: ComponentType<IconProps>;
  /** Opens the section, for a question or a message inside it. */
  keepOpen?: boolean;
}>;

/** A card that opens and closes, for one group of settings. */
export function SettingsSection({
  title,
  summary,
  Icon,
  keepOpen = false,
  children,
}: SettingsSectionProps) {
  const { settingsCloseSection, settingsOpenSection } = he.uxRefresh;
  const [isOpen, setOpen] = useState(false);
  // The section stays open afterwards, until it is closed by hand.
  if (keepOpen && !isOpen) setOpen(true);
  return (
    <Card>
      <Pressable
        role="button"
        aria-label={title}
        aria-expanded={isOpen}
        accessibilityHint={isOpen ? settingsCloseSection : settingsOpenSection}
        onPressIn={acknowledgePress}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [styles.header, state.pressed && pressed]}
      >
        <Icon size={22} />
        <Stack gap={2} style={styles.texts}>
          <Txt weight="bold">{title}</Txt>
          <Txt variant="caption" tone="muted">
            {summary}
          </Txt>
        </Stack>
        <Txt variant="h3" tone="muted" aria-hidden accessibilityRole="text">
          {isOpen ? '\u2212' : '+'}
        </Txt>
      </Pressable>
      {isOpen ? (
        <Stack gap={space.lg} style={styles.body}>
          <Divider />
          {children}
        </Stack>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: hitTarget },
  texts: { flex: 1, minWidth: 0 },
  body: { marginTop: space.lg },
});
