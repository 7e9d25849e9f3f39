import { chairFromFront, chairFromSide } from './chair';
import { gradients, type RoomColours, roomColours } from './gradients';
import { ellipse, fill, line, type PathShape } from './shapes';

export const VIEW_BOX = '0 -3 100 106';

/** The wall and the floor, with the chair's shadow. */
function roomShapes(room: RoomColours): readonly PathShape[] {
  // A little wider than the view box, so that a square picture is filled to its edges.
  const wholeView = 'M-3 -3H103V103H-3Z';
  return [
    fill('wall', wholeView),
    fill('light', wholeView),
    fill('floor', 'M-3 77H103V103H-3Z'),
    line(room.horizon, 0.25, 'M-3 77H103', 0.6),
    line(room.floorLines, 0.18, 'M0 98L32 77M100 99L70 77', 0.18),
    ellipse('lamp', { x: 46, y: 60 }, 64, 60),
    ellipse('shadow', { x: 50, y: 94 }, 30, 5.7),
    ellipse('shadow', { x: 50, y: 92.8 }, 18, 2.5),
  ];
}

/** All that stands still behind the figure. */
const furnished = (colours: RoomColours) => ({
  gradients: gradients(colours),
  shapes: {
    front: [...roomShapes(colours), ...chairFromFront(colours)],
    side: [...roomShapes(colours), ...chairFromSide(colours)],
  },
});

export const rooms = { light: furnished(roomColours.light), dark: furnished(roomColours.dark) };
