import { View } from 'react-native';
import { useTheme } from '@/ui/theme';
import type { Appearance } from './body/appearance';
import { FigurePicture } from './figure-picture';
import { type Motion, poseAt, staticPose } from './motion';
import { useMotionPhase } from './use-motion-phase';

type FigureAnimationProps = {
  motion: Motion;
  /** The instructor when left out. */
  person?: Appearance;
  size?: number;
  paused?: boolean;
  accessibilityLabel?: string;
};

/** The instructor performing one motion, or holding its most telling pose. */
export function FigureAnimation({
  motion,
  person,
  size = 160,
  paused = false,
  accessibilityLabel,
}: FigureAnimationProps) {
  const { scheme, reduceMotion } = useTheme();
  const moving = !paused && !reduceMotion && motion.frames.length > 1;
  const phase = useMotionPhase(motion, moving);
  const pose = moving ? poseAt(motion, phase) : staticPose(motion);
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={accessibilityLabel}
      style={{ width: size, height: size }}
    >
      <FigurePicture {...{ person, pose, size, scheme }} view={motion.view} band={motion.band} />
    </View>
  );
}
