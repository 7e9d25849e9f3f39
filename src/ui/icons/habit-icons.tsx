/*
 * Draws icons as shapes on the 24 by 24 grid of `IconFrame`, which supplies the size, colour and
 * outline. Props are spread after `defaultColor`, and a shape overrides the outline only where it
 * needs to.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { IconFrame, type IconProps } from './icon';

export function CigaretteIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Rect x={3.5} y={12} width={13.5} height={5} rx={1} />
      <Path
        d="M12 12v5M18 12v5M21 12v5M18 7c0-1.9 1.5-1.6 1.5-3.5"
        strokeWidth={1.6}
        strokeLinecap="round"
      />
    </IconFrame>
  );
}

/**
 * The needle starts at the centre of the dot, so the two must move together. The dot has no
 * stroke, which would make it larger.
 */
export function ScaleIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Rect x={3} y={4} width={18} height={16} rx={3} />
      <Path d="M8 10a4 4 0 0 1 8 0M12 10l1.7-2.2" strokeWidth={1.5} strokeLinecap="round" />
      <Circle cx={12} cy={10} r={1} fill="currentColor" stroke="none" />
    </IconFrame>
  );
}

/**
 * Defaults to 22 instead of the frame's 20. The inner rectangle is a faint tint of the icon's own
 * colour.
 */
export function PhoneIcon({ size = 22, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      <Rect x={5.2} y={2.2} width={13.6} height={19.6} rx={2.8} />
      <Rect
        x={7.5}
        y={5.3}
        width={9}
        height={12.3}
        rx={0.8}
        fill="currentColor"
        stroke="none"
        opacity={0.16}
      />
      <Circle cx={12} cy={19.3} r={0.8} fill="currentColor" stroke="none" />
    </IconFrame>
  );
}
