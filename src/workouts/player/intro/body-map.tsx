import Svg, { Circle, Ellipse, Rect } from 'react-native-svg';
import type { FocusArea } from '@/catalogue';
import { Row, Stack, space, Txt, useTheme } from '@/ui';

type Side = 'front' | 'back';

type Shape = { area: FocusArea; onlyOn?: Side } & (
  | { x: number; y: number; width: number; height: number; rx: number }
  | { cx: number; cy: number; rx: number; ry: number }
);

/** The regions of a body 100 wide and 200 high, in drawing order. */
const SHAPES: readonly Shape[] = [
  { area: 'neck', x: 44, y: 26, width: 12, height: 8, rx: 3 },
  { area: 'shoulders', cx: 31, cy: 42, rx: 9, ry: 7 },
  { area: 'shoulders', cx: 69, cy: 42, rx: 9, ry: 7 },
  { area: 'chest', onlyOn: 'front', x: 35, y: 36, width: 30, height: 20, rx: 6 },
  { area: 'back', onlyOn: 'back', x: 35, y: 36, width: 30, height: 26, rx: 6 },
  { area: 'arms', x: 22, y: 48, width: 10, height: 34, rx: 5 },
  { area: 'arms', x: 68, y: 48, width: 10, height: 34, rx: 5 },
  { area: 'core', onlyOn: 'front', x: 38, y: 58, width: 24, height: 24, rx: 5 },
  { area: 'back', onlyOn: 'back', x: 38, y: 64, width: 24, height: 18, rx: 5 },
  { area: 'hips', x: 35, y: 84, width: 30, height: 16, rx: 6 },
  { area: 'legs', x: 37, y: 102, width: 11, height: 42, rx: 5 },
  { area: 'legs', x: 52, y: 102, width: 11, height: 42, rx: 5 },
  { area: 'calves', x: 38, y: 146, width: 9, height: 34, rx: 4 },
  { area: 'calves', x: 53, y: 146, width: 9, height: 34, rx: 4 },
];

type BodyMapProps = {
  /** The highlighted areas. */
  active: readonly FocusArea[];
  accessibleSummary: string;
  frontLabel: string;
  backLabel: string;
};

const HEIGHT = 150;

/** Front and back of a body, with the areas that a workout trains highlighted. */
export function BodyMap(props: BodyMapProps) {
  const { active, accessibleSummary, frontLabel, backLabel } = props;
  const sides = [
    { side: 'front', label: frontLabel },
    { side: 'back', label: backLabel },
  ] as const;
  return (
    <Row accessible role="img" aria-label={accessibleSummary} justify="center" gap={space.lg}>
      {sides.map(({ side, label }) => (
        <Stack key={side} gap={space.xs}>
          <Figure side={side} active={active} />
          <Txt variant="caption" tone="muted" align="center">
            {label}
          </Txt>
        </Stack>
      ))}
    </Row>
  );
}

function Figure({ side, active }: { side: Side; active: readonly FocusArea[] }) {
  const { colors } = useTheme();
  const isActive = ({ area }: Shape) => active.includes(area);
  const visible = SHAPES.filter(({ onlyOn = side }) => onlyOn === side);
  // Highlighted shapes are drawn last, over their neighbours.
  const shapes = [...visible.filter((shape) => !isActive(shape)), ...visible.filter(isActive)];
  return (
    <Svg width={HEIGHT / 2} height={HEIGHT} viewBox="0 0 100 200">
      <Circle cx={50} cy={15} r={11} fill={colors.borderStrong} />
      {shapes.map((shape) => {
        const { area, onlyOn, ...geometry } = shape;
        const fill = isActive(shape) ? colors.domainSteps : colors.borderStrong;
        const key = JSON.stringify(geometry);
        return 'cx' in geometry ? (
          <Ellipse key={key} {...geometry} fill={fill} />
        ) : (
          <Rect key={key} {...geometry} fill={fill} />
        );
      })}
    </Svg>
  );
}
