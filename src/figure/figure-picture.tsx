import { useId } from 'react';
import { Image, View } from 'react-native';
import { Svg } from 'react-native-svg';
import frontByDay from '../../assets/studio/chair-from-front-by-day.webp';
import frontByNight from '../../assets/studio/chair-from-front-by-night.webp';
import sideByDay from '../../assets/studio/chair-from-side-by-day.webp';
import sideByNight from '../../assets/studio/chair-from-side-by-night.webp';
import { type Appearance, instructor } from './body/appearance';
import type { BandPlace } from './body/band';
import { figureShapes, SIZE } from './figure-shapes';
import type { Pose } from './pose';
import { GradientsView, ShapesView } from './shape-view';
import type { View as From } from './stage';

const ROOMS = {
  light: { front: frontByDay, side: sideByDay },
  dark: { front: frontByNight, side: sideByNight },
};

type FigurePictureProps = {
  person?: Appearance;
  pose: Pose;
  size: number;
  scheme: keyof typeof ROOMS;
  view?: From;
  band?: BandPlace;
};

/** The instructor in a room that was drawn beforehand: only who moves is drawn again and again. */
export function FigurePicture(props: FigurePictureProps) {
  const { person = instructor, pose, size, scheme, view = 'front', band } = props;
  // Gradients are found by id in the whole page, where several figures may stand.
  const ids = useId().replace(/\W/g, '');
  const square = { width: size, height: size };
  return (
    <View style={square}>
      <Image source={ROOMS[scheme][view]} style={square} />
      <View style={{ position: 'absolute' }}>
        <Svg {...square} viewBox={`0 0 ${SIZE} ${SIZE}`}>
          <GradientsView ids={ids} />
          <ShapesView shapes={figureShapes(person, pose, view, band)} ids={ids} />
        </Svg>
      </View>
    </View>
  );
}
