import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Divider, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { type StepGuide, type StepTarget, targetText } from './step-guide';

type ExerciseGuideProps = {
  guide: StepGuide;
  /** The instructions alone, the cues and the easier variant alone, or everything. */
  presentation?: 'full' | 'primary' | 'details';
};

/** The written guide to a step. */
export function ExerciseGuide({ guide, presentation = 'full' }: ExerciseGuideProps) {
  const { workoutGuide } = he;
  const { step, targets, paragraphs } = guide;
  const isFull = presentation === 'full';
  if (presentation === 'details') {
    return (
      <Stack gap={space.xxl} testID="exercise-guide-details">
        <Cues cues={step.cues} />
        <EasierVariant text={step.easier} />
      </Stack>
    );
  }
  return (
    <Stack gap={space.xxl} testID="exercise-written-guide">
      {isFull && targets.length > 0 ? <Targets targets={targets} /> : null}
      <Stack gap={space.sm}>
        {isFull ? (
          <Txt variant="h3" weight="bold">
            {workoutGuide.howTo}
          </Txt>
        ) : null}
        <Sentences sentences={paragraphs} />
      </Stack>
      {isFull && step.cues?.length ? <Divider /> : null}
      {isFull ? <Cues cues={step.cues} /> : null}
      {isFull ? <EasierVariant text={step.easier} /> : null}
    </Stack>
  );
}

function Targets({ targets }: { targets: readonly StepTarget[] }) {
  const { workout, workoutGuide } = he;
  const { colors } = useTheme();
  const units = { seconds: workout.player.seconds, reps: workout.player.reps };
  return (
    <View
      accessible
      aria-label={`${workoutGuide.target}: ${targetText(targets)}`}
      accessibilityHint={workoutGuide.targetHint}
      style={[styles.targets, { backgroundColor: colors.surfaceAlt }]}
    >
      <Txt variant="caption" tone="muted">
        {workoutGuide.target}
      </Txt>
      <Row wrap gap={space.xl}>
        {targets.map(({ kind, value, perSide }) => (
          <Row key={kind} gap={space.sm}>
            <Txt
              variant="h1"
              weight="bold"
              accessibilityRole="text"
              style={[styles.figure, { color: colors.action }]}
            >
              {formatNumber(value)}
            </Txt>
            <Stack gap={0}>
              <Txt variant="bodySm">{units[kind]}</Txt>
              {perSide ? (
                <Txt variant="caption" tone="muted">
                  {workout.player.perSide}
                </Txt>
              ) : null}
            </Stack>
          </Row>
        ))}
      </Row>
    </View>
  );
}

function Sentences({ sentences }: { sentences: readonly string[] }) {
  const { workoutGuide } = he;
  const { colors } = useTheme();
  return (
    <Stack gap={space.sm} aria-label={workoutGuide.writtenGuide}>
      {sentences.map((sentence, index) => (
        <Row key={sentence} align="flex-start" gap={space.md}>
          {sentences.length > 1 ? (
            <View style={[styles.badge, { backgroundColor: colors.actionAlt }]}>
              <Txt variant="caption" weight="bold" tone="onActionAlt" allowFontScaling={false}>
                {formatNumber(index + 1)}
              </Txt>
            </View>
          ) : null}
          <Txt style={styles.text}>{sentence}</Txt>
        </Row>
      ))}
    </Stack>
  );
}

function Cues({ cues = [] }: { cues?: readonly string[] }) {
  const { workout } = he;
  const { colors } = useTheme();
  if (cues.length === 0) return null;
  return (
    <Stack gap={space.sm}>
      <Txt weight="bold">{workout.player.cues}</Txt>
      {cues.map((cue) => (
        <Row key={cue} gap={space.md}>
          <View style={[styles.dot, { backgroundColor: colors.action }]} />
          <Txt variant="bodySm" tone="muted" style={styles.text}>
            {cue}
          </Txt>
        </Row>
      ))}
    </Stack>
  );
}

function EasierVariant({ text }: { text?: string }) {
  const { workout } = he;
  const { colors } = useTheme();
  if (!text) return null;
  return (
    <Stack gap={space.xs} style={[styles.easier, { borderColor: colors.border }]}>
      <Txt weight="bold">{workout.player.easier}</Txt>
      <Txt variant="bodySm">{text}</Txt>
    </Stack>
  );
}

const styles = StyleSheet.create({
  targets: { gap: space.xs, padding: space.md, borderRadius: radius.md },
  figure: { fontVariant: ['tabular-nums'] },
  badge: {
    width: 26,
    height: 26,
    flexShrink: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
  },
  text: { flex: 1, minWidth: 0 },
  dot: { width: 5, height: 5, borderRadius: 3 },
  easier: { padding: space.md, borderWidth: 1, borderRadius: radius.md },
});
