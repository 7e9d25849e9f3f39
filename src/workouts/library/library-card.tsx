import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CATEGORY_LABELS, type Exercise } from '@/catalogue';
import { he } from '@/i18n/he';
import {
  acknowledgePress,
  Button,
  Card,
  Divider,
  HeartIcon,
  hitTarget,
  Pressable,
  pressed,
  Row,
  radius,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { StudioCover } from '../studio-cover';
import { WorkoutClockIcon } from './icons';
import { workoutFacts } from './workout-facts';

export type WorkoutLibraryCardProps = {
  exercise: Exercise;
  onPress: () => void;
  saved: boolean;
  favoriteDisabled: boolean;
  onToggleFavorite: () => void;
  style?: StyleProp<ViewStyle>;
};

/** One workout of the library, with its favourite button. */
export function WorkoutLibraryCard({
  exercise,
  onPress,
  saved,
  favoriteDisabled,
  onToggleFavorite,
  style,
}: WorkoutLibraryCardProps) {
  const { name, category, summary } = exercise;
  const { duration, level, steps, equipment, review } = workoutFacts(exercise);
  return (
    <Card padded={false} style={style}>
      <Pressable
        role="button"
        aria-label={[name, duration, level, steps, equipment, review].join(', ')}
        accessibilityHint={he.workoutLibrary.details}
        onPressIn={acknowledgePress}
        onPress={onPress}
        style={(state) => [styles.area, state.pressed && pressed]}
      >
        <Row gap={space.md} align="flex-start">
          <StudioCover category={category} style={styles.cover} />
          <Stack gap={space.xs} style={styles.texts}>
            <Txt variant="h3" weight="bold">
              {name}
            </Txt>
            <Txt variant="caption" tone="muted">
              {CATEGORY_LABELS[category]}
            </Txt>
          </Stack>
        </Row>
        <Txt variant="bodySm" tone="muted" numberOfLines={2}>
          {summary}
        </Txt>
        <Stack gap={space.xs}>
          <Row wrap gap={space.md}>
            <Row gap={space.xs}>
              <WorkoutClockIcon size={16} />
              <Txt variant="bodySm" weight="medium">
                {duration}
              </Txt>
            </Row>
            <Txt variant="bodySm">{level}</Txt>
            <Txt variant="bodySm">{steps}</Txt>
          </Row>
          <Txt variant="bodySm">{equipment}</Txt>
        </Stack>
      </Pressable>
      <Divider />
      <Row style={styles.footer}>
        <Button
          variant="secondary"
          label={he.workoutLibrary.details}
          // Hidden from screen readers and the keyboard: the area above is the same button.
          aria-hidden
          tabIndex={-1}
          onPress={onPress}
          style={styles.details}
        />
        <FavoriteButton
          {...{ name, saved }}
          disabled={favoriteDisabled}
          onPress={onToggleFavorite}
        />
      </Row>
    </Card>
  );
}

type FavoriteButtonProps = {
  name: string;
  saved: boolean;
  /** Ignores presses, but keeps the keyboard's focus. */
  disabled: boolean;
  onPress: () => void;
};

function FavoriteButton({ name, saved, disabled, onPress }: FavoriteButtonProps) {
  const { workoutFavorites } = he;
  const { colors } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={`${saved ? workoutFavorites.remove : workoutFavorites.save}: ${name}`}
      aria-pressed={saved}
      aria-disabled={disabled}
      accessibilityState={{ selected: saved, disabled }}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [
        styles.heart,
        { borderColor: colors.border },
        state.pressed && pressed,
        disabled && styles.disabled,
      ]}
    >
      <HeartIcon size={22} filled={saved} color={saved ? colors.action : colors.text} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { gap: space.md, padding: space.lg },
  cover: { width: 120, height: 104, borderRadius: radius.md },
  texts: { flex: 1, minWidth: 0 },
  footer: { padding: space.md },
  details: { flex: 1, alignSelf: 'auto' },
  heart: {
    width: hitTarget,
    height: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
  },
  disabled: { opacity: 0.5 },
});
