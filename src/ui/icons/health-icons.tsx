/*
 * Draws icons on the grid of `IconFrame`, some as solid shapes and some as outlines. Icons tied to
 * a health domain default to that domain's colour and the general ones to `text`; a `color` prop
 * overrides either. Solid shapes switch the stroke off, since the frame's outline would thicken
 * them.
 */
import { Circle, G, Path, Rect } from 'react-native-svg';
import { IconFrame, type IconProps } from './icon';

export function WaterIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainWater" {...props}>
      <Path
        d="M12 3c3.4 3.5 6 6.7 6 10.2a6 6 0 0 1-12 0C6 9.7 8.6 6.5 12 3Z"
        fill="currentColor"
        stroke="none"
      />
    </IconFrame>
  );
}

/**
 * One foot in two closed parts, with the heel separate and starting at y 13.8.
 */
const FOOT =
  'M7.3 4C9 4 10 5.7 10 7.9c0 1.6-.5 3-.7 4.5H5.7C5.5 10.9 5 9.5 5 7.9 5 5.7 5.7 4 7.3 4ZM5.8 13.8h3.4v1.5a1.7 1.7 0 0 1-3.4 0Z';

/**
 * The group sets fill and stroke for both feet. The second foot starts lower, at y 8 instead of 4,
 * and is told apart by its opacity, so one colour serves both.
 */
export function StepsIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainSteps" {...props}>
      <G fill="currentColor" stroke="none">
        <Path d={FOOT} />
        <Path
          d="M16.7 8c-1.7 0-2.7 1.6-2.7 3.7 0 1.5.5 2.8.7 4.2h3.6c.2-1.4.7-2.7.7-4.2 0-2.1-.7-3.7-2.3-3.7ZM14.8 17.3v1.2a1.7 1.7 0 0 0 3.4 0v-1.2Z"
          opacity={0.55}
        />
      </G>
    </IconFrame>
  );
}

export function FlameIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainFood" {...props}>
      <Path
        d="M12.5 2.5c.2 3 2.4 4.6 1.1 8 .8-.5 1.4-1.1 1.7-1.9 1.5 1.5 2.3 3.3 2.3 5.4A5.3 5.3 0 0 1 7 13.6C7 9.3 11.8 7.5 12.5 2.5Z"
        fill="currentColor"
        stroke="none"
      />
    </IconFrame>
  );
}

/**
 * Two arcs of radius 8.5 join the same two points: the long way round, then the short way back.
 * What lies between them is the crescent.
 */
export function MoonIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainSleep" {...props}>
      <Path
        d="M20 14.5A8.5 8.5 0 1 1 9.5 4 8.5 8.5 0 0 0 20 14.5Z"
        fill="currentColor"
        stroke="none"
      />
    </IconFrame>
  );
}

/**
 * The second path is the level of the liquid, drawn a little thinner than the glass.
 */
export function LabIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="domainLabs" {...props}>
      <Path
        d="M10 3.5v5.2l-4.9 7.85A2.6 2.6 0 0 0 7.3 20.5h9.4a2.6 2.6 0 0 0 2.2-3.95L14 8.7V3.5Z"
        strokeLinejoin="round"
      />
      <Path d="M8.2 14.5h7.6" strokeWidth={1.6} strokeLinecap="round" />
    </IconFrame>
  );
}

/**
 * `filled` changes only the inside; the outline stays, so the heart keeps its size when toggled.
 * The other icons here hand `filled` on to `IconFrame`, which does not use it.
 */
export function HeartIcon({ filled, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" {...rest}>
      <Path
        d="M12 20L4.9 11.8A4.1 4.1 0 1 1 12 8.2a4.1 4.1 0 1 1 7.1 3.6Z"
        fill={filled ? 'currentColor' : 'none'}
        strokeLinejoin="round"
      />
    </IconFrame>
  );
}

export function PillIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Path
        d="M12.3 5.7l5.1 5.1a4 4 0 0 1-5.7 5.7l-5.1-5.1a4 4 0 0 1 5.7-5.7Z"
        strokeLinejoin="round"
      />
      <Path d="M9.4 8.6l5.7 5.7" strokeLinecap="round" />
    </IconFrame>
  );
}

/**
 * The lens is centred on the body, at 12 and 13, and the open path on top ends on the body's upper
 * edge at y 6.5. Moving the body means moving all three.
 */
export function CameraIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Rect x={3} y={6.5} width={18} height={13} rx={3.4} />
      <Circle cx={12} cy={13} r={3.6} />
      <Path d="M9 6.5L10.2 4h3.6L15 6.5" strokeLinejoin="round" />
    </IconFrame>
  );
}

/**
 * Defaults to 16, smaller than the frame's 20. The body is solid, while the shackle keeps the
 * outline and ends at y 10.5, exactly where the body begins.
 */
export function LockIcon({ size = 16, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      <Rect x={5} y={10.5} width={14} height={9.5} rx={2.6} fill="currentColor" stroke="none" />
      <Path d="M8.2 10.5V8a3.8 3.8 0 0 1 7.6 0v2.5" strokeWidth={1.9} strokeLinecap="round" />
    </IconFrame>
  );
}
