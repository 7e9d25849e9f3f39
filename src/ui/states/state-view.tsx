/*
 * Shows a state in place of content: a spinner for "loading", and for the others a card with an
 * icon, texts and up to two buttons. `StateView` picks the branch, then derives both the icon's
 * colour and the tint of its tile from one colour role. A button appears only when its label and
 * its handler are both given.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Button } from '../button';
import { Card } from '../card';
import { Row, Stack } from '../layout';
import { Txt } from '../text';
import { type ColorRole, radius, space, useTheme, withAlpha } from '../theme';
import { useDelayedFlag } from '../use-delayed-flag';
import { StateGlyph, type StateKind } from './state-glyph';

/**
 * "loading" is left out because it returns before the lookup. The `satisfies` check makes a new
 * state fail to compile until it has a colour here.
 */
const COLORS = {
  empty: 'textMuted',
  partial: 'warning',
  error: 'danger',
  offline: 'warning',
  permission: 'textMuted',
  syncPending: 'textMuted',
  success: 'success',
} as const satisfies Record<Exclude<StateKind, 'loading'>, ColorRole>;

type StateViewProps = {
  state: StateKind;
  title: string;
  body?: string;
  actionLabel?: string;
  onAction?: () => void;
  secondaryLabel?: string;
  onSecondary?: () => void;
  /** Less padding around the loading spinner. */
  compact?: boolean;
};

/** Replaces the content of a screen while it is loading, empty or unavailable. */
export function StateView({
  state,
  title,
  body,
  actionLabel,
  onAction,
  secondaryLabel,
  onSecondary,
  compact = false,
}: StateViewProps) {
  const { colors, scheme } = useTheme();
  // Must come before the lookup: it narrows `state` to the kinds that `COLORS` and `StateGlyph`
  // accept. The body and the buttons are not used while loading.
  if (state === 'loading') return <Loading title={title} compact={compact} />;

  const color = colors[COLORS[state]];
  const tint = withAlpha(color, scheme === 'dark' ? 0.12 : 0.06);
  return (
    <Card variant="outline">
      <Stack>
        <Row gap={space.md} align="flex-start">
          <View aria-hidden style={[styles.tile, { backgroundColor: tint }]}>
            <StateGlyph state={state} color={color} />
          </View>
          <Stack gap={4} style={styles.texts}>
            <Txt variant="h3" weight="bold">
              {title}
            </Txt>
            {body ? (
              <Txt variant="bodySm" tone="muted">
                {body}
              </Txt>
            ) : null}
          </Stack>
        </Row>
        {actionLabel && onAction ? <Button label={actionLabel} onPress={onAction} /> : null}
        {secondaryLabel && onSecondary ? (
          <Button variant="ghost" label={secondaryLabel} onPress={onSecondary} />
        ) : null}
      </Stack>
    </Card>
  );
}

/** Takes up its space at once, but becomes visible only after a delay. */
function Loading({ title, compact }: { title: string; compact: boolean }) {
  const { colors } = useTheme();
  // While this is false, the spinner and title are transparent but still laid out, so nothing
  // around them shifts when they appear.
  const isVisible = useDelayedFlag();
  return (
    <Stack style={[styles.loading, compact && styles.compact, !isVisible && styles.hidden]}>
      <ActivityIndicator aria-hidden color={colors.action} />
      <Txt variant="bodySm" tone="muted" align="center">
        {title}
      </Txt>
    </Stack>
  );
}

/**
 * `compact` and `hidden` come after `loading` in the style list, so `compact` replaces its
 * vertical padding. The zero `minWidth` on `texts` lets long words shrink beside the tile instead
 * of widening the row.
 */
const styles = StyleSheet.create({
  loading: { alignItems: 'center', paddingVertical: space.giant },
  compact: { paddingVertical: space.xl },
  hidden: { opacity: 0 },
  tile: {
    width: 36,
    height: 36,
    borderRadius: radius.sm,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, minWidth: 0 },
});
