import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Row, Stack, space, Txt, useTheme } from '@/ui';

/** The progress indicator of the capture screen. */
export function CaptureSteps({ active }: { active: 0 | 1 | 2 }) {
  const { uiJournal } = he;
  const { colors } = useTheme();
  const steps = [uiJournal.captureStep, uiJournal.reviewStep, uiJournal.saveStep];
  return (
    <Row align="flex-start">
      {steps.map((label, index) => (
        <Stack key={label} gap={space.xs} style={styles.step}>
          <View
            style={[
              styles.bar,
              { backgroundColor: index <= active ? colors.action : colors.border },
            ]}
          />
          <Txt
            variant="caption"
            weight={index === active ? 'bold' : 'regular'}
            tone={index === active ? 'default' : 'muted'}
          >
            {`${formatNumber(index + 1)}. ${label}`}
          </Txt>
        </Stack>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({ step: { flex: 1 }, bar: { height: 4, borderRadius: 2 } });
