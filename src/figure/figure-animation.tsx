import { useId, useMemo } from 'react';
import { View } from 'react-native';
import { Svg } from 'react-native-svg';
import { useTheme } from '@/ui/theme';
import { figureShapes } from './drawing/figure';
import { rooms, VIEW_BOX } from './drawing/room';
import { type Motion, poseAt, staticPose } from './motion';
import { GradientsView, ShapesView } from './shape-view';
import { solve } from './skeleton';
import { useMotionPhase } from './use-motion-phase';

type FigureAnimationProps = {
  motion: Motion;
  size?: number;
  paused?: boolean;
  accessibilityLabel?: string;
  testID?: string;
};

/** The instructor performing one motion, or holding its most telling pose. */
export function FigureAnimation({
  motion,
  size = 160,
  paused = false,
  accessibilityLabel,
  testID,
}: FigureAnimationProps) {
  const { scheme, reduceMotion } = useTheme();
  const moving = !paused && !reduceMotion && motion.frames.length > 1;
  const phase = useMotionPhase(motion, moving);
  const shownPhase = moving ? phase : null;
  const figure = useMemo(() => {
    const pose = shownPhase === null ? staticPose(motion) : poseAt(motion, shownPhase);
    return figureShapes(solve(pose));
  }, [motion, shownPhase]);

  const room = rooms[scheme];
  // Gradients are found by id in the whole page, where several figures may stand.
  const ids = useId().replace(/\W/g, '') + scheme;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={{ width: size, height: size }}
    >
      <Svg width={size} height={size} viewBox={VIEW_BOX}>
        <GradientsView gradients={room.gradients} ids={ids} />
        <ShapesView shapes={room.shapes} ids={ids} />
        <ShapesView shapes={figure} ids={ids} />
      </Svg>
    </View>
  );
}
