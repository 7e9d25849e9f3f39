/*
 * Shows a picture in a circle, or initials when `uri` is missing, null or empty. The outer view is
 * one accessible element labelled with the full name, so the initials inside are hidden from
 * screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { StoredImage } from '@/platform/stored-image';
import { Txt } from '../text';
import { useTheme } from '../theme';

type AvatarProps = { name: string; uri?: string | null; size?: number; ring?: boolean };

/**
 * Joins the first characters of the first two words, so "one  two three" gives "ot". The filter
 * drops the empty strings that doubled or outer spaces leave behind, which have no first
 * character. An empty name gives an empty string.
 */
function initials(name: string): string {
  const words = name.split(' ').filter((word) => word !== '');
  // A character, not a code unit: a name may begin with an emoji.
  return words
    .slice(0, 2)
    .map((word) => Array.from(word)[0])
    .join('');
}

export function Avatar({ name, uri, size = 40, ring = false }: AvatarProps) {
  const { colors } = useTheme();
  return (
    <View
      accessible
      role="figure"
      aria-label={name}
      style={[
        styles.circle,
        {
          width: size,
          height: size,
          borderRadius: size / 2,
          borderWidth: ring ? 2 : StyleSheet.hairlineWidth,
          borderColor: ring ? colors.action : colors.border,
          backgroundColor: colors.surfaceAlt,
        },
      ]}
    >
      {uri ? (
        <StoredImage uri={uri} resizeMode="cover" style={styles.picture} />
      ) : (
        <Txt
          aria-hidden
          variant={size >= 48 ? 'h3' : 'bodySm'}
          weight="bold"
          tone="muted"
          accessibilityRole="text"
        >
          {initials(name)}
        </Txt>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
