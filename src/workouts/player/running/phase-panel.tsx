import type { PropsWithChildren } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import {
  Chip,
  fontSize,
  hitTarget,
  lineHeight,
  ProgressBar,
  Row,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { type StepTarget, stepTargets } from '../guide/step-guide';
import { type Timed, usePhaseClock } from './use-phase-clock';
import { useSpokenPhases } from './use-spoken-phases';

/** What stands in it can be read from two metres, and needs no more room in larger text. */
const TITLE = { fontSize: fontSize.display, lineHeight: lineHeight.display };
const NAME = { fontSize: fontSize.h2, lineHeight: lineHeight.h2 };
const LARGEST_FIGURE = 104;
const BAR = 12;

/** The voice of the workout speaks, and nobody talks over it. */
type PhasePanelProps = PropsWithChildren<Timed & { isNarrated: boolean }>;

/** What to do now and for how long, for somebody who stands at some distance from the phone. */
export function PhasePanel({ children, isNarrated, ...timed }: PhasePanelProps) {
  const { workoutStudio } = he;
  const { phase, time, skip } = usePhaseClock(timed);
  const { step, isRunning } = timed;
  const [target] = stepTargets(step);
  const name = time || !target ? workoutStudio.phase[phase] : unitOf(target);
  const isPause = phase === 'rest' || phase === 'countdown';
  useSpokenPhases({ phase, name, seconds: time?.left, step }, isRunning && !isNarrated);
  return (
    <Stack gap={space.sm}>
      <Row style={styles.head}>
        {children}
        {skip ? (
          <View style={styles.skip}>
            <Chip label={workoutStudio.phaseSkip} onPress={skip} />
          </View>
        ) : null}
      </Row>
      <Row wrap gap={space.md} align="flex-start" justify="space-between">
        <Stack gap={space.xs} style={styles.words}>
          <Txt
            variant="display"
            weight="black"
            accessibilityRole="header"
            allowFontScaling={false}
            style={TITLE}
          >
            {step.title}
          </Txt>
          <Txt
            weight="bold"
            tone={isPause ? 'muted' : 'info'}
            allowFontScaling={false}
            style={NAME}
          >
            {name}
          </Txt>
        </Stack>
        <LargeFigure value={time?.left ?? target?.value} isMuted={phase === 'rest'} />
      </Row>
      {time ? (
        <ProgressBar
          ratio={time.ratio}
          height={BAR}
          accessibilityLabel={`${name}: ${formatNumber(time.left)}`}
        />
      ) : (
        <View style={styles.noBar} />
      )}
    </Stack>
  );
}

const unitOf = ({ kind, perSide }: StepTarget) => {
  const texts = he.workout.player;
  return perSide ? `${texts[kind]} ${texts.perSide}` : texts[kind];
};

type LargeFigureProps = { value?: number; isMuted: boolean };

/** The bar below it, or the line above, tells the same to a screen reader. */
function LargeFigure({ value, isMuted }: LargeFigureProps) {
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  if (value === undefined) return null;
  const size = Math.min(LARGEST_FIGURE, width / 4);
  const figures = formatNumber(value);
  return (
    // As wide as two figures; three of them are smaller, so that nothing beside them moves.
    <View aria-hidden style={{ minWidth: 1.2 * size }}>
      <Txt
        weight="black"
        align="center"
        allowFontScaling={false}
        style={{
          fontSize: figures.length > 2 ? 0.66 * size : size,
          lineHeight: size,
          fontVariant: ['tabular-nums'],
          color: isMuted ? colors.textMuted : colors.action,
        }}
      >
        {ltr(figures)}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
  // Always as high as with the button in it, which would otherwise move the picture.
  head: { minHeight: hitTarget, marginTop: -space.md },
  skip: { marginStart: 'auto' },
  noBar: { height: BAR },
});
