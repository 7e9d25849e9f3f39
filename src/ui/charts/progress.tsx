/*
 * Draws progress in three forms: a ring, a bar and a row of dots. The ring and the bar share one
 * convention for ratios: values are pulled into 0 to 1 both for drawing and for the accessible
 * value, while null gets a dashed outline and a spoken text, so that unknown never looks or sounds
 * like zero. The ring takes its arc from ringArc, and its inner width limits how far its texts may
 * grow. The dots take plain counts instead of a ratio.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { common } from '@/i18n/he/common';
import { Txt, type TxtProps } from '../text';
import { useTextGrowth } from '../text-growth';
import { fontSize, lineHeight, type TextVariant, useTheme } from '../theme';
import { ringArc } from './layout';

/** From 0 to 1. Null is unknown, drawn as a dashed outline. */
type Ratio = number | null;

/**
 * A ratio of 1.4 becomes 1 and -0.2 becomes 0, so overshooting a goal fills the shape without
 * going past it.
 */
const clamped = (ratio: number) => Math.min(1, Math.max(0, ratio));

/** The accessibility value of a ratio. */
const accessibilityValue = (ratio: Ratio) =>
  ratio === null
    ? { 'aria-valuetext': common.noData }
    : {
        'aria-valuemin': 0,
        'aria-valuemax': 100,
        'aria-valuenow': Math.round(clamped(ratio) * 100),
      };

/**
 * The room is the width left for the text, in the same units as the font size.
 */
type RingTextProps = TxtProps & { variant: TextVariant; children: string; room: number };

/** Text that grows with the text size only as far as it fits into the ring. */
function RingText({ variant, children, room, style, ...rest }: RingTextProps) {
  // A character is taken to be 0.6 of the font size wide. With a room of 64.6, three characters at
  // size 20 need 36, so they may grow about 1.79 times. The ring renders this only for non-empty
  // texts, which keeps the divisor above zero.
  const fitting = room / (0.6 * children.length * fontSize[variant]);
  // The limit is at least 1, so a text too long for the ring keeps its normal size instead of
  // shrinking.
  const growth = useTextGrowth(Math.max(1, fitting));
  // Both sizes already include the growth, which is why font scaling is switched off on the text
  // below; otherwise the system's scaling would come on top.
  const grown = { fontSize: fontSize[variant] * growth, lineHeight: lineHeight[variant] * growth };
  return (
    <Txt variant={variant} align="center" allowFontScaling={false} {...rest} style={[grown, style]}>
      {children}
    </Txt>
  );
}

type ProgressRingProps = {
  ratio: Ratio;
  size?: number;
  thickness?: number;
  label?: string;
  sublabel?: string;
  color?: string;
  trackColor?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

export function ProgressRing({
  ratio,
  size = 96,
  thickness = 10,
  label,
  sublabel,
  color,
  trackColor,
  accessibilityLabel,
  style,
}: ProgressRingProps) {
  const { colors } = useTheme();
  // Unknown counts as 0 here, which leaves out the arc. The dashes depend on the ratio itself, so
  // null and 0 still look different.
  const done = clamped(ratio ?? 0);
  const arcColor = color ?? colors.action;
  // By default the hole is 96 - 2 * 10 = 76 wide, and 85% of it, 64.6, is left for text, because a
  // circle gets narrower above and below its middle.
  const room = 0.85 * (size - 2 * thickness);
  // A stroke is centred on its circle, so a radius of 43 with a thickness of 10 ends exactly at
  // 48, half the size. ringArc computes the same radius; change both together, or the arc leaves
  // its track.
  const radius = (size - thickness) / 2;
  const circle = {
    cx: size / 2,
    cy: size / 2,
    r: radius,
    strokeWidth: thickness,
    fill: 'none',
  };
  // A full ring is a circle, because an SVG arc that ends where it starts draws nothing; from
  // 0.999 on, the ends are too close to tell apart.
  return (
    <View
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      {...accessibilityValue(ratio)}
      style={[{ width: size, height: size }, style]}
    >
      <Svg width={size} height={size}>
        <Circle
          {...circle}
          stroke={trackColor ?? colors.track}
          strokeDasharray={ratio === null ? '4 6' : undefined}
        />
        {done >= 0.999 ? <Circle {...circle} stroke={arcColor} /> : null}
        {done > 0 && done < 0.999 ? (
          <Path
            d={ringArc(size, thickness, done)}
            stroke={arcColor}
            strokeWidth={thickness}
            strokeLinecap="round"
            fill="none"
          />
        ) : null}
      </Svg>
      <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.centre]}>
        {label ? (
          <RingText
            variant="h3"
            weight="black"
            room={room}
            accessibilityRole="text"
            style={{ color: arcColor }}
          >
            {label}
          </RingText>
        ) : null}
        {sublabel ? (
          <RingText variant="tiny" tone="muted" room={room}>
            {sublabel}
          </RingText>
        ) : null}
      </View>
    </View>
  );
}

type ProgressBarProps = {
  ratio: Ratio;
  color?: string;
  trackColor?: string;
  height?: number;
  accessibilityLabel?: string;
};

export function ProgressBar({
  ratio,
  color,
  trackColor,
  height = 10,
  accessibilityLabel,
}: ProgressBarProps) {
  const { colors, outline } = useTheme();
  // Half the height as radius gives round ends. The track and the filled part share it.
  const rounded = { height, borderRadius: height / 2 };
  return (
    <View
      accessible
      role="progressbar"
      aria-label={accessibilityLabel}
      {...accessibilityValue(ratio)}
      style={[
        styles.track,
        rounded,
        { backgroundColor: trackColor ?? colors.track },
        ratio === null && [styles.unknown, { borderColor: outline }],
      ]}
    >
      {ratio === null ? null : (
        <View
          style={[
            rounded,
            { width: `${clamped(ratio) * 100}%`, backgroundColor: color ?? colors.action },
          ]}
        />
      )}
    </View>
  );
}

type DotScaleProps = {
  /**
   * Dots with an index below this are solid: 3 of 5 fills dots 0, 1 and 2. A number above the
   * total fills them all.
   */
  filled: number;
  total: number;
  color?: string;
  /**
   * Required here, unlike in the ring and the bar, because the figure role comes without a value
   * that could be announced.
   */
  accessibilityLabel: string;
};

export function DotScale({ filled, total, color, accessibilityLabel }: DotScaleProps) {
  const { colors, outline } = useTheme();
  const solid = { backgroundColor: color ?? colors.domainSteps };
  const hollow = { borderWidth: 1, borderColor: outline };
  return (
    <View accessible role="figure" aria-label={accessibilityLabel} style={styles.dots}>
      {Array.from({ length: total }, (_, dot) => dot).map((dot) => (
        <View key={dot} style={[styles.dot, dot < filled ? solid : hollow]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  track: { width: '100%', overflow: 'hidden' },
  unknown: { borderWidth: 1, borderStyle: 'dashed' },
  dots: { flexDirection: 'row', gap: 5 },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
