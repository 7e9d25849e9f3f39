import { CHAIR } from '../skeleton';
import { type RoomColours, roomColours, roomGradients } from './gradients';
import { fill, line, type PathShape } from './shapes';

const { seatTop, seatBottom, floor, backTop } = CHAIR;

export const VIEW_BOX = '0 -3 100 106';

/** The static background: wall, floor and chair. */
function roomShapes(room: RoomColours): readonly PathShape[] {
  // Wider than the view box, which is taller than wide and leaves margins in a square picture.
  const wholeView = 'M-3 -3H103V103H-3Z';
  return [
    fill('wall', wholeView),
    fill('light', wholeView),
    fill('floor', 'M-3 77H103V103H-3Z'),
    line(room.horizon, 0.25, 'M-3 77H103', 0.6),
    line(room.floorLines, 0.18, 'M0 98L32 77M100 99L70 77', 0.18),
    fill('shadow', 'M20 94A30 5.7 0 1 0 80 94A30 5.7 0 1 0 20 94Z'),
    fill('shadow', 'M32 92.8A18 2.5 0 1 0 68 92.8A18 2.5 0 1 0 32 92.8Z'),
    line('#4A544D', 1.8, `M35 ${seatBottom}L32 ${floor}M65 ${seatBottom}L68 ${floor}`),
    line(
      '#9AA59A',
      0.42,
      `M35.2 ${seatBottom}L32.2 ${floor - 1}M64.8 ${seatBottom}L67.8 ${floor - 1}`,
    ),
    fill(
      'chair',
      `M33.7 ${backTop + 4}Q33 ${backTop} 38 ${backTop}H62Q67 ${backTop} 66.3 ${backTop + 4}L65.4 61H34.6Z`,
    ),
    line(
      room.backrestHighlight,
      0.35,
      `M36 ${backTop + 5}Q35.6 ${backTop + 2.2} 39 ${backTop + 2.2}H61Q64.4 ${backTop + 2.2} 64 ${backTop + 5}`,
      0.65,
    ),
    fill('chair', `M31 ${seatTop}Q50 60.6 69 ${seatTop}L70 65.2Q50 67.5 30 65.2Z`),
    line('#55604F', 0.55, 'M31 65Q50 67 69 65'),
  ];
}

const createRoom = (colours: RoomColours) => ({
  gradients: roomGradients(colours),
  shapes: roomShapes(colours),
});

export const rooms = { light: createRoom(roomColours.light), dark: createRoom(roomColours.dark) };
