import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ProgressBar, Row, Stack, space, Txt } from '@/ui';
import { STEPS } from './steps';

export function StepHeader({ stepIndex }: { stepIndex: number }) {
  const { common, uiAccount } = he;
  const last = STEPS.length - 1;
  return (
    <Stack gap={space.sm} style={{ marginBottom: space.xl, paddingTop: space.sm }}>
      <Row justify="space-between" wrap>
        <Txt variant="caption" weight="medium" tone="info">
          {uiAccount.setupEyebrow}
        </Txt>
        <Txt variant="caption" tone="muted">
          {`${uiAccount.step} ${formatNumber(stepIndex)} ${common.of} ${formatNumber(last)}`}
        </Txt>
      </Row>
      <ProgressBar
        ratio={stepIndex / last}
        height={4}
        accessibilityLabel={uiAccount.setupProgress}
      />
    </Stack>
  );
}
