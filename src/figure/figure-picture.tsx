import { useId } from 'react';
import { Svg } from 'react-native-svg';
import { useTheme } from '@/ui/theme';
import type { BandPlace } from './drawing/band';
import { figureShapes } from './drawing/figure';
import { rooms, VIEW_BOX } from './drawing/room';
import type { Pose } from './pose';
import { GradientsView, ShapesView } from './shape-view';
import { solve, type View } from './skeleton';

type FigurePictureProps = { pose: Pose; size: number; view?: View; band?: BandPlace };

export function FigurePicture({ pose, size, view = 'front', band }: FigurePictureProps) {
  const { scheme } = useTheme();
  const room = rooms[scheme];
  // Gradients are found by id in the whole page, where several figures may stand.
  const ids = useId().replace(/\W/g, '') + scheme;
  return (
    <Svg width={size} height={size} viewBox={VIEW_BOX}>
      <GradientsView gradients={room.gradients} ids={ids} />
      <ShapesView shapes={room.shapes[view]} ids={ids} />
      <ShapesView shapes={figureShapes(solve(pose, view), band)} ids={ids} />
    </Svg>
  );
}
