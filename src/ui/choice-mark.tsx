/*
 * Draws the state of a radio button or checkbox as pure decoration. It is hidden from assistive
 * technology, so the control around it must announce the role and the state itself.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from './theme';

type ChoiceMarkProps = { role: 'checkbox' | 'radio'; selected: boolean };

const SIZE = 20;

/** The dot of a radio button or the tick of a checkbox, without the control itself. */
export function ChoiceMark({ role, selected }: ChoiceMarkProps) {
  const { colors, outline } = useTheme();
  // Only the tick needs an SVG; the dot of a radio button is made with borders alone.
  const isTicked = selected && role === 'checkbox';
  return (
    <View
      aria-hidden
      style={[
        styles.mark,
        { borderColor: selected ? colors.action : outline },
        role === 'radio' ? styles.round : styles.square,
        selected && role === 'radio' && styles.dot,
        isTicked && { backgroundColor: colors.action },
      ]}
    >
      {isTicked ? (
        <Svg width={14} height={14} viewBox="0 0 14 14" fill="none">
          <Path
            d="M2.5 7.5l3 3 6-7"
            stroke={colors.onAction}
            strokeWidth={2.2}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </Svg>
      ) : null}
    </View>
  );
}

/**
 * The dot is what a thick border leaves open: 20 - 2 * 6 = 8 units across, in the colour behind
 * the mark. The style must come after the basic one to replace its border width of 1.5.
 */
const styles = StyleSheet.create({
  mark: {
    width: SIZE,
    height: SIZE,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
  },
  round: { borderRadius: SIZE / 2 },
  square: { borderRadius: SIZE / 4 },
  dot: { borderWidth: 6 },
});
