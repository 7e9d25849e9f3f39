/*
 * Shows the phone's notifications in separate views of one tray: those delivered, those still to
 * come, and the channels. The views keep no state. They read the tray while rendering and pass
 * each click on to it, so a change appears with the next render from above. Without entries the
 * scheduled ones and the channels disappear, while the delivered ones keep their heading and an
 * explanation.
 */
import type { PretendPhone } from '@/platform/pretend-phone';

type Tray = PretendPhone['notifications'];
/**
 * Derived from what the tray returns, so that it follows any change in the phone's type.
 */
type Entry = ReturnType<Tray['entries']>[number];

/**
 * The key of an entry joins its id and its delivery time. A notification delivered again under the
 * same id thus becomes a new list item, which the live region can announce.
 */
export function Notifications({ tray }: { tray: Tray }) {
  const entries = tray.entries();
  return (
    <section>
      <h2>התראות</h2>
      {entries.length === 0 && (
        <p className="card soft">אין התראות. התראה שהאפליקציה תשלח תופיע כאן, עם הכפתורים שלה.</p>
      )}
      <ul className="entries" aria-live="polite">
        {entries.map((entry) => (
          <TrayEntry key={`${entry.id} ${entry.deliveredAt}`} entry={entry} tray={tray} />
        ))}
      </ul>
    </section>
  );
}

/**
 * Pressing the entry passes only its id, and pressing one of its buttons also the button's id,
 * which is how the tray tells them apart. A sticky entry cannot be swiped away, but it can still
 * be pressed.
 */
function TrayEntry({ entry, tray }: { entry: Entry; tray: Tray }) {
  return (
    <li className="card entry">
      <div className="row soft small">
        <span>OVRA · {timeOf(entry.deliveredAt)}</span>
        {!entry.sticky && (
          <button type="button" className="quiet" onClick={() => tray.swipeAway(entry.id)}>
            הסרה
          </button>
        )}
      </div>
      <button type="button" className="open" onClick={() => tray.press(entry.id)}>
        <strong>{entry.title}</strong>
        <span className="soft">{entry.body}</span>
      </button>
      {entry.buttons.length > 0 && (
        <div className="buttons">
          {entry.buttons.map((button) => (
            <button
              type="button"
              className="quiet"
              key={button.id}
              onClick={() => tray.press(entry.id, button.id)}
            >
              {button.title}
            </button>
          ))}
        </div>
      )}
    </li>
  );
}

export function Scheduled({ tray }: { tray: Tray }) {
  // Delivering one early takes only its id. The list itself is not changed here, but read from the
  // tray again at the next render.
  const scheduled = tray.scheduled();
  if (scheduled.length === 0) return null;
  return (
    <details>
      <summary>התראות שעוד יגיעו: {scheduled.length}</summary>
      <ul className="entries">
        {scheduled.map(({ id, title, dueAt }) => (
          <li key={id} className="row">
            <span>
              {title} <span className="soft small">{timeOf(dueAt)}</span>
            </span>
            <button type="button" className="quiet" onClick={() => tray.deliverNow(id)}>
              עכשיו
            </button>
          </li>
        ))}
      </ul>
    </details>
  );
}

/** The notification channels, which can be blocked in the phone's settings. */
export function Channels({ tray }: { tray: Tray }) {
  // The checkbox shows the opposite of `blocked`: ticked means that the channel may notify.
  // Clearing it therefore passes true to `blockChannel`, and ticking it passes false.
  const channels = tray.channels();
  if (channels.length === 0) return null;
  return (
    <details>
      <summary>סוגי התראות: {channels.length}</summary>
      <div className="entries">
        {channels.map(({ id, name, blocked }) => (
          <label key={id} className="row">
            {name}
            <input
              type="checkbox"
              checked={!blocked}
              onChange={() => tray.blockChannel(id, !blocked)}
            />
          </label>
        ))}
      </div>
    </details>
  );
}

/**
 * Gives the time alone for a moment of today, and adds weekday, day and month for any other.
 * Calendar days in the local zone count, not hours: at 00:05, an entry from 23:50 already carries
 * its date. For today the spread of `false` adds no options.
 */
function timeOf(moment: number): string {
  const date = new Date(moment);
  const isToday = date.toDateString() === new Date().toDateString();
  return date.toLocaleString('he-IL', {
    hour: '2-digit',
    minute: '2-digit',
    ...(!isToday && { weekday: 'short', day: 'numeric', month: 'numeric' }),
  });
}
