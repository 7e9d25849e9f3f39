import { useId } from 'react';
import { Image, View } from 'react-native';
import { Svg } from 'react-native-svg';
import fromFront from '../../assets/studio/chair-from-front.webp';
import fromSide from '../../assets/studio/chair-from-side.webp';
import type { BandPlace } from './body/band';
import { figureShapes, SIZE } from './figure-shapes';
import type { Pose } from './pose';
import { GradientsView, ShapesView } from './shape-view';
import type { View as From } from './stage';

const rooms = { front: fromFront, side: fromSide };

type FigurePictureProps = { pose: Pose; size: number; view?: From; band?: BandPlace };

/** The instructor in a room that was drawn beforehand: only who moves is drawn again and again. */
export function FigurePicture({ pose, size, view = 'front', band }: FigurePictureProps) {
  // Gradients are found by id in the whole page, where several figures may stand.
  const ids = useId().replace(/\W/g, '');
  const square = { width: size, height: size };
  return (
    <View style={square}>
      <Image source={rooms[view]} style={square} />
      <View style={{ position: 'absolute' }}>
        <Svg {...square} viewBox={`0 0 ${SIZE} ${SIZE}`}>
          <GradientsView ids={ids} />
          <ShapesView shapes={figureShapes(pose, view, band)} ids={ids} />
        </Svg>
      </View>
    </View>
  );
}
