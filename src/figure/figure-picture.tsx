import { useId } from 'react';
import { View } from 'react-native';
import { figureShapes } from './drawing/figure';
import { figureGradients } from './drawing/gradients';
import { rooms } from './drawing/room';
import type { Pose } from './pose';
import { Layer } from './shape-view';
import { solve } from './skeleton';

type FigurePictureProps = { pose: Pose; size: number; scheme: keyof typeof rooms };

/** The instructor in the room, in two layers, so that frames don't redraw the static room. */
export function FigurePicture({ pose, size, scheme }: FigurePictureProps) {
  const ids = useId().replace(/\W/g, '');
  return (
    <View style={{ width: size, height: size }}>
      <Layer {...rooms[scheme]} size={size} ids={`${ids}${scheme}`} />
      <View style={{ position: 'absolute' }}>
        <Layer
          gradients={figureGradients}
          shapes={figureShapes(solve(pose))}
          size={size}
          ids={ids}
        />
      </View>
    </View>
  );
}
