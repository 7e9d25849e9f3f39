import { Circle, Path } from 'react-native-svg';
import type { ExerciseCategory } from '@/catalogue';
import { BandIcon, ChairIcon, IconFrame, type IconProps, TaiChiIcon, WorkoutIcon } from '@/ui';

const ICONS = {
  chair: ChairIcon,
  seatedTaiChi: TaiChiIcon,
  bands: BandIcon,
  conditioning: WorkoutIcon,
} as const satisfies Record<ExerciseCategory, unknown>;

type WorkoutCategoryIconProps = IconProps & { category: ExerciseCategory };

export function WorkoutCategoryIcon({ category, ...rest }: WorkoutCategoryIconProps) {
  const Icon = ICONS[category];
  return <Icon {...rest} />;
}

export function WorkoutClockIcon({ size = 18, ...rest }: IconProps) {
  return (
    <IconFrame defaultColor="textMuted" size={size} {...rest}>
      <Circle cx={12} cy={12} r={8.2} strokeWidth={1.6} />
      <Path d="M12 7v5l3.2 2" strokeWidth={1.6} strokeLinecap="round" strokeLinejoin="round" />
    </IconFrame>
  );
}

export function SearchIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="textMuted" {...props}>
      <Circle cx={11} cy={11} r={6.5} />
      <Path d="M16 16l4.5 4.5" strokeLinecap="round" />
    </IconFrame>
  );
}

export function CrossIcon(props: IconProps) {
  return (
    <IconFrame defaultColor="textMuted" {...props}>
      <Path d="M7 7l10 10M17 7L7 17" strokeLinecap="round" />
    </IconFrame>
  );
}
