import { Circle, Path } from 'react-native-svg';
import { IconFrame, type IconProps } from '@/ui';

const line = { strokeWidth: 1.8, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** An exercise mat, partly rolled up. */
export function MatIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Path d="M3 18h14a3.5 3.5 0 1 0-3.5-3.5M3 18V8h14.5a3.5 3.5 0 0 1 3.5 3.5v3" {...line} />
    </IconFrame>
  );
}

export function NoEquipmentIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Circle cx={12} cy={12} r={8.5} {...line} />
      <Path d="M6 6l12 12" {...line} />
    </IconFrame>
  );
}

/** A check mark in an open circle. */
export function HabitIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Path d="M20 11.5A8 8 0 1 1 15.5 4.8M8.5 11.5l3 3L20 6" {...line} />
    </IconFrame>
  );
}

export function StrengthIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="text" {...props}>
      <Path d="M7 7v10M4 9.5v5M17 7v10M20 9.5v5M7 12h10" {...line} />
    </IconFrame>
  );
}
