/*
 * Draws a simple figure with one arm out, on a round backdrop, in the theme's colours and hidden
 * from screen readers.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { useTheme } from '../theme';

/** Not used by a screen yet. */
export function EmptyMovementArt({ size = 120 }: { size?: number }) {
  const { colors } = useTheme();
  // `size` is the width. The factor 0.7 matches the view box, 112 / 160, so a width of 120 gives a
  // height of 84 without empty margins.
  return (
    <Svg aria-hidden width={size} height={0.7 * size} viewBox="0 0 160 112" fill="none">
      <Circle cx={80} cy={56} r={46} fill={colors.surfaceAlt} />
      <Circle cx={68} cy={36} r={9} fill={colors.action} />
      <Path
        d="M68 46c7.2 0 13 5.8 13 13v21a4 4 0 0 1-4 4h-4a4 4 0 0 1-4-4V69h-2v11a4 4 0 0 1-4 4h-4a4 4 0 0 1-4-4V59c0-7.2 5.8-13 13-13Z"
        fill={colors.action}
      />
      <Path
        d="M78 56c6-9 17-9 24 2"
        stroke={colors.actionAlt}
        strokeWidth={5}
        strokeLinecap="round"
      />
    </Svg>
  );
}
