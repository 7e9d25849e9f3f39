/*
 * Lets the user play through a night: what the microphone hears, how the person sleeps, how fast
 * time passes and what the clock says. Course and pace are kept here and count from the next start
 * of a night, whereas sound, clock and alarm volume belong to the phone and change there at once.
 * While a night runs, the time field and the start button are disabled, and the way back to the
 * real time is hidden.
 */
import { useEffect, useReducer, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

const HOURS = 8;

/**
 * `satisfies` demands a text for each course the phone knows, and still leaves the exact keys for
 * the type of the state.
 */
const courses = {
  calm: 'שינה שקטה',
  restless: 'שינה לא רגועה',
  still: 'הטלפון על השולחן',
} satisfies Record<ReturnType<PretendPhone['night']['courses']>[number], string>;

/**
 * "real" is no sound of the phone. It stands for the null that `now` returns when nothing is
 * simulated.
 */
const rooms = {
  real: 'החדר האמיתי',
  quiet: 'חדר שקט',
  breathing: 'נשימות',
  snoring: 'נחירות',
  noise: 'רעש',
} satisfies Record<NonNullable<ReturnType<PretendPhone['sound']['now']>> | 'real', string>;

/**
 * Speeds, with the time that a night of `HOURS` then takes: 8 hours are 28,800 seconds, which
 * makes 60 seconds at 480 and 10 at 2880. The texts must change along with `HOURS`. Whole numbers
 * as keys are listed in ascending order, so the menu begins with 1 whatever the order here.
 */
const paces = { 480: 'בדקה אחת', 2880: 'בעשר שניות', 1: 'בקצב רגיל' };

/** Simulates a night: the application runs through it at a higher speed. */
export function Night({ phone }: { phone: PretendPhone }) {
  const [course, setCourse] = useState<keyof typeof courses>('calm');
  // Kept as text like the keys of `paces`, and turned into a number when the night starts.
  const [pace, setPace] = useState('480');
  const [isAsleep, setAsleep] = useState(false);
  const sleep = async () => {
    setAsleep(true);
    await phone.night.sleep({ hours: HOURS, course, speed: Number(pace) });
    setAsleep(false);
  };
  // Drops the previous sound in any case. For the real room that is all there is to do.
  const hear = (room: keyof typeof rooms) => {
    phone.sound.forget();
    if (room !== 'real') phone.sound.hear({ like: room });
  };
  return (
    <details>
      <summary>לילה ושעון מעורר</summary>
      <div className="entries">
        <Choice
          label="המיקרופון שומע"
          options={rooms}
          value={phone.sound.now() ?? 'real'}
          onChange={hear}
        />
        <Choice label="איך ישנים" options={courses} value={course} onChange={setCourse} />
        <Choice label="הלילה עובר" options={paces} value={pace} onChange={setPace} />
        <PhoneTime clock={phone.clock} disabled={isAsleep} />
        <button type="button" className="quiet" disabled={isAsleep} onClick={sleep}>
          {isAsleep ? 'ישנים…' : `לישון ${HOURS} שעות`}
        </button>
        <label className="row">
          עוצמת השעון המעורר
          <input
            type="range"
            min={0}
            max={1}
            step={0.1}
            value={phone.alarmSound.volume()}
            onChange={(event) => phone.alarmSound.setVolume(Number(event.target.value))}
          />
        </label>
        {!isAsleep && !phone.clock.isReal() && (
          <button type="button" className="quiet" onClick={phone.clock.backToReal}>
            החזרת השעון לשעה האמיתית
          </button>
        )}
      </div>
    </details>
  );
}

type ChoiceProps<Key extends string> = {
  label: string;
  options: Record<Key, string>;
  value: Key;
  onChange: (key: Key) => void;
};

/**
 * The options are made from the keys of the record, so the text that comes back from the menu is
 * one of them. The cast to `Key` rests on this.
 */
function Choice<Key extends string>({ label, options, value, onChange }: ChoiceProps<Key>) {
  return (
    <label className="row">
      {label}
      <select value={value} onChange={(event) => onChange(event.target.value as Key)}>
        {Object.entries<string>(options).map(([key, name]) => (
          <option key={key} value={key}>
            {name}
          </option>
        ))}
      </select>
    </label>
  );
}

/** Shows the phone's time, and sets it forward. */
function PhoneTime({ clock, disabled }: { clock: PretendPhone['clock']; disabled: boolean }) {
  // The time is read from the clock during the render and is not state, so a counter forces a new
  // render ten times a second.
  const [, tick] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const ticking = setInterval(tick, 100);
    return () => clearInterval(ticking);
  }, []);
  const goTo = (time: string) => {
    const [hours, minutes] = time.split(':').map(Number);
    const moment = new Date(clock.now());
    moment.setHours(hours ?? 0, minutes, 0, 0);
    // A time that has passed today means tomorrow: at 23:00, choosing 06:30 leads to the next
    // morning. Seconds are set to zero, so at 23:00:20 choosing 23:00 also moves on by a day.
    if (moment.getTime() < clock.now()) moment.setDate(moment.getDate() + 1);
    clock.set(moment);
  };
  return (
    <label className="row">
      השעה בטלפון
      <input
        type="time"
        disabled={disabled}
        value={new Date(clock.now()).toTimeString().slice(0, 5)}
        onChange={(event) => event.target.value && goTo(event.target.value)}
      />
    </label>
  );
}
