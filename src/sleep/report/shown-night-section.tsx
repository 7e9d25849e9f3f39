import { he } from '@/i18n/he';
import { ClockZone } from '@/screen/use-format-clock';
import type { DateKey } from '@/store/days';
import { SectionHeader, Stack, StateView, space } from '@/ui';
import type { ShownNight } from '../screen/read-shown-night';
import { AudioOnly } from './audio-only';
import { DayPicker } from './day-picker';
import { audioSpan, sleepFacts } from './night-facts';
import { NightReport } from './night-report';

type ShownNightSectionProps = {
  shown: ShownNight;
  daysWithData: ReadonlySet<DateKey>;
  /** The chosen day. Until its night is read, `shown` is that of the previous one. */
  date: DateKey;
  onChoose: (date: DateKey) => void;
};

/** The day picker, and the report of the chosen night. */
export function ShownNightSection({ shown, ...picker }: ShownNightSectionProps) {
  const { sleep } = he;
  const { night } = shown;
  const facts = night && sleepFacts(night);
  return (
    <Stack gap={space.xxl}>
      <DayPicker {...picker} />
      <Stack gap={space.sm}>
        <SectionHeader title={sleep.summaryTitle} />
        {night && facts ? (
          <ClockZone value={night.timezone}>
            <NightReport
              key={`${night.id} ${night.inBedAt}`}
              shown={shown}
              night={night}
              facts={facts}
            />
          </ClockZone>
        ) : (
          <WithoutNight shown={shown} />
        )}
      </Stack>
    </Stack>
  );
}

function WithoutNight({ shown }: { shown: ShownNight }) {
  const { sleep } = he;
  if (audioSpan(shown)) return <AudioOnly shown={shown} />;
  return shown.days.length > 0 ? (
    <StateView compact state="empty" title={sleep.missingDay} body={sleep.missingDayNote} />
  ) : (
    <StateView compact state="empty" title={sleep.noNightTitle} body={sleep.noNightBody} />
  );
}
