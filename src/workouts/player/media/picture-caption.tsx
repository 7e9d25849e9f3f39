import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { hitTarget, Pressable, pressed, Row, Txt, useTheme } from '@/ui';

type PictureCaptionProps = { text: string; isMoving: boolean; isPhotograph: boolean };

/** Names the kind of picture, with a dot that is coloured while it moves. */
export function PictureCaption({ text, isMoving, isPhotograph }: PictureCaptionProps) {
  const { colors } = useTheme();
  return (
    <Row gap={6} style={styles.caption}>
      <View
        style={[styles.dot, { backgroundColor: isMoving ? colors.action : colors.textMuted }]}
      />
      <Txt
        variant="caption"
        tone="muted"
        testID={isPhotograph ? 'exercise-realistic-caption' : undefined}
        style={styles.caption}
      >
        {text}
      </Txt>
    </Row>
  );
}

type PauseControlProps = {
  isPaused: boolean;
  disabled: boolean;
  onChange: (isPaused: boolean) => void;
};

export function PauseControl({ isPaused, disabled, onChange }: PauseControlProps) {
  const { exerciseMedia } = he;
  const label = isPaused ? exerciseMedia.resume : exerciseMedia.pause;
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={() => onChange(!isPaused)}
      style={(state) => [styles.control, disabled && styles.disabled, state.pressed && pressed]}
    >
      <Txt variant="caption" weight="bold" tone="info" accessibilityRole="text">
        {label}
      </Txt>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  caption: { flexShrink: 1 },
  dot: { width: 5, height: 5, borderRadius: 3 },
  control: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.45 },
});
