import { useState } from 'react';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, Chip, Row, Stack, space, Txt } from '@/ui';
import { EditorSection } from './editor-section';

const WINDOWS = [15, 30, 45] as const;
type Window = (typeof WINDOWS)[number];

type SmartWakeProps = { windowMinutes: Window; onChange(windowMinutes: Window): void };

/** Chooses how many minutes before its time the alarm may ring in a measured night. */
export function SmartWake({ windowMinutes, onChange }: SmartWakeProps) {
  const { sleep, uxRefresh } = he;
  const [isOpen, setIsOpen] = useState(false);
  return (
    <Stack gap={space.sm}>
      <Button
        variant="ghost"
        aria-expanded={isOpen}
        label={uxRefresh.alarmSmartOptions}
        onPress={() => setIsOpen(!isOpen)}
      />
      {isOpen ? (
        <>
          <Txt variant="caption" tone="muted">
            {uxRefresh.alarmSmartHint}
          </Txt>
          <EditorSection title={sleep.alarmWindow}>
            <Row wrap>
              {WINDOWS.map((minutes) => (
                <Chip
                  key={minutes}
                  label={fill(sleep.alarmWindowValue, { minutes: formatNumber(minutes) })}
                  selected={minutes === windowMinutes}
                  onPress={() => onChange(minutes)}
                />
              ))}
            </Row>
            <Txt variant="caption" tone="muted">
              {sleep.alarmSoundScope}
            </Txt>
          </EditorSection>
        </>
      ) : null}
    </Stack>
  );
}
