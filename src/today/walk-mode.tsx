import { useState } from 'react';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Button, Stack, StepsIcon, space, Txt, useTheme } from '@/ui';

/** Toggles walk mode, which keeps the screen on for devices that count steps only then. */
export function WalkMode() {
  const { setWalkMode, stepSource } = useApp();
  const { refresh, today } = he;
  const { colors } = useTheme();
  const { walkMode } = stepSource;
  const [hasFailed, setFailed] = useState(false);
  return (
    <Stack gap={space.sm}>
      <Button
        variant={walkMode ? 'secondary' : 'primary'}
        label={walkMode ? today.stepsWalkStop : today.stepsWalkStart}
        icon={<StepsIcon color={walkMode ? colors.text : colors.onAction} />}
        onPress={() => {
          const isOn = setWalkMode(!walkMode);
          setFailed(!walkMode && !isOn);
        }}
      />
      <Txt variant="caption" tone="muted">
        {hasFailed ? today.stepsWalkFailed : refresh.walkHintShort}
      </Txt>
    </Stack>
  );
}
