/*
 * Draws the figure in the pose its motion has at the current phase, or in the static pose when
 * nothing should move. The `paused` prop, the theme's reduced-motion setting and the number of
 * frames together decide which. The wrapping view carries the image role and the label, so the
 * drawing is announced as one element.
 */
import { View } from 'react-native';
import { FigurePicture } from '@/figure/figure-picture';
import { type Motion, poseAt, staticPose } from '@/figure/motion';
import { useMotionPhase } from '@/figure/use-motion-phase';
import { useTheme } from './theme';

type FigureAnimationProps = {
  motion: Motion;
  size?: number;
  paused?: boolean;
  accessibilityLabel?: string;
  testID?: string;
};

/** The instructor performing a motion, or holding its `staticPose` when paused. */
export function FigureAnimation({
  motion,
  size = 160,
  paused = false,
  accessibilityLabel,
  testID,
}: FigureAnimationProps) {
  const { scheme, reduceMotion } = useTheme();
  // A single frame leaves nothing to move between, so it is treated like a pause.
  const moving = !paused && !reduceMotion && motion.frames.length > 1;
  // Called even when the figure is still, because React needs the same hooks in each render.
  const phase = useMotionPhase(motion, moving);
  const pose = moving ? poseAt(motion, phase) : staticPose(motion);
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={{ width: size, height: size }}
    >
      <FigurePicture pose={pose} size={size} scheme={scheme} />
    </View>
  );
}
