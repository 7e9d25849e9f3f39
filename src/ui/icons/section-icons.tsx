import { Circle, Path, Rect } from 'react-native-svg';
import { IconFrame, type IconProps } from './icon';

const HOUSE = 'M3.5 10.5L12 4l8.5 6.5V19a1.5 1.5 0 0 1-1.5 1.5h-4V15H9v5.5H5A1.5 1.5 0 0 1 3.5 19Z';

export function HomeIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      {filled ? <Path d={HOUSE} fill="currentColor" strokeLinejoin="round" opacity={0.18} /> : null}
      <Path d={HOUSE} strokeLinejoin="round" strokeWidth={filled ? 2 : 1.8} />
    </IconFrame>
  );
}

export function FriendsIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      <Circle
        cx={9}
        cy={8}
        r={3.2}
        fill={filled ? 'currentColor' : 'none'}
        opacity={filled ? 0.25 : 1}
      />
      <Path d="M3.5 19c0-3.1 2.3-5 5.5-5s5.5 1.9 5.5 5" strokeLinecap="round" />
      <Circle cx={16.5} cy={9.5} r={2.4} strokeWidth={1.6} />
      <Path d="M16 14.5c2.7 0 4.5 1.7 4.5 4.5" strokeWidth={1.6} strokeLinecap="round" />
    </IconFrame>
  );
}

const SQUARES = [
  { x: 3, y: 3 },
  { x: 3, y: 13 },
  { x: 13, y: 3 },
  { x: 13, y: 13 },
];

export function MoreIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      {SQUARES.map(({ x, y }) => (
        <Rect
          key={`${x} ${y}`}
          x={x}
          y={y}
          width={8}
          height={8}
          rx={2.1}
          fill={filled ? 'currentColor' : 'none'}
          opacity={filled ? 0.68 : 1}
        />
      ))}
    </IconFrame>
  );
}

export function WorkoutIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      <Circle
        cx={12}
        cy={12}
        r={9}
        fill={filled ? 'currentColor' : 'none'}
        opacity={filled ? 0.18 : 1}
      />
      <Path d="M10 8.5l6 3.5-6 3.5Z" fill="currentColor" stroke="none" />
    </IconFrame>
  );
}

export function JournalIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      <Rect
        x={3.5}
        y={5}
        width={17}
        height={15.5}
        rx={3}
        fill={filled ? 'currentColor' : 'none'}
        opacity={filled ? 0.18 : 1}
      />
      <Path d="M8 3.5v3M16 3.5v3M3.5 10h17" strokeLinecap="round" />
      <Circle cx={9} cy={14.5} r={1.3} fill="currentColor" stroke="none" />
      <Circle cx={14.5} cy={14.5} r={1.3} fill="currentColor" stroke="none" opacity={0.5} />
    </IconFrame>
  );
}

const BARS = [
  { x: 3.5, height: 7.5, opacity: 0.55 },
  { x: 10.2, height: 12.5, opacity: 0.75 },
  { x: 16.9, height: 17, opacity: 1 },
];

export function InsightsIcon({ filled, size = 24, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="text" size={size} {...rest}>
      {BARS.map(({ x, height, opacity }) => (
        <Rect
          key={x}
          x={x}
          y={20.5 - height}
          width={3.6}
          height={height}
          rx={1.6}
          fill="currentColor"
          stroke="none"
          opacity={filled ? 1 : opacity}
        />
      ))}
    </IconFrame>
  );
}
