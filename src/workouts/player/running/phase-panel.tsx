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
import { type PhaseClockParams, usePhaseClock } from './use-phase-clock';

/** Legible from two metres, so these sizes don't grow with the text setting. */
const TITLE = { fontSize: fontSize.display, lineHeight: lineHeight.display };
const NAME = { fontSize: fontSize.h2, lineHeight: lineHeight.h2 };
const MAX_NUMBER_SIZE = 104;
const BAR_HEIGHT = 12;

/** The step's title, phase and remaining time or repetitions, legible from a distance. */
export function PhasePanel({ children, ...clockParams }: PropsWithChildren<PhaseClockParams>) {
  const { workoutStudio } = he;
  const { phase, time, skipPhase } = usePhaseClock(clockParams);
  const { step } = clockParams;
  const [target] = stepTargets(step);
  const name = time || !target ? workoutStudio.phase[phase] : unitOf(target);
  const isPause = phase === 'rest' || phase === 'countdown';
  return (
    <Stack gap={space.sm}>
      <Row style={styles.head}>
        {children}
        {skipPhase ? (
          <View style={styles.skip}>
            <Chip label={workoutStudio.phaseSkip} onPress={skipPhase} />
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
        <LargeNumber value={time?.left ?? target?.value} isMuted={phase === 'rest'} />
      </Row>
      {time ? (
        <ProgressBar
          ratio={time.ratio}
          height={BAR_HEIGHT}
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

type LargeNumberProps = { value?: number; isMuted: boolean };

/** Hidden from screen readers, which read the same from the progress bar or the step's target. */
function LargeNumber({ value, isMuted }: LargeNumberProps) {
  const { colors } = useTheme();
  const { width } = useWindowDimensions();
  if (value === undefined) return null;
  const size = Math.min(MAX_NUMBER_SIZE, width / 4);
  const text = formatNumber(value);
  return (
    // As wide as two digits; three are drawn smaller, so that the layout beside them doesn't shift.
    <View aria-hidden style={{ minWidth: 1.2 * size }}>
      <Txt
        weight="black"
        align="center"
        allowFontScaling={false}
        style={{
          fontSize: text.length > 2 ? 0.66 * size : size,
          lineHeight: size,
          fontVariant: ['tabular-nums'],
          color: isMuted ? colors.textMuted : colors.action,
        }}
      >
        {ltr(text)}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
  // Always high enough for the skip button, so that its coming and going doesn't move the picture.
  head: { minHeight: hitTarget, marginTop: -space.md },
  skip: { marginStart: 'auto' },
  noBar: { height: BAR_HEIGHT },
});
