/*
 * Shows the application in an iframe and lays the phone's own screens over it. `SystemScreen`
 * decides from the phone's state: an open settings page comes first, then the home screen if the
 * application is in the background, otherwise nothing. The buttons on both screens bring the
 * application back to the front.
 */
import { type RefObject, useEffect, useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';
import { Permissions } from './permissions';

type PhoneProps = { page: RefObject<HTMLIFrameElement | null>; phone: PretendPhone | null };

/**
 * The iframe is rendered even while `phone` is null, because the phone is read from the page
 * inside it.
 */
export function Phone({ page, phone }: PhoneProps) {
  return (
    <div className="phone">
      <div className="phone-body">
        <div className="glass">
          <iframe ref={page} src="/" title="האפליקציה" allow="clipboard-write; web-share" />
          {phone && <SystemScreen phone={phone} />}
        </div>
      </div>
    </div>
  );
}

/** The settings page or the home screen, while the application is in the background. */
function SystemScreen({ phone }: { phone: PretendPhone }) {
  const page = phone.systemPages.current();
  // Opening a settings page sends the application to the background. This is done in an effect
  // because it changes the phone, which must not happen during rendering.
  useEffect(() => {
    if (page) phone.application.leave();
  }, [page, phone]);

  if (page) return <SettingsPage phone={phone} page={page} />;
  if (!phone.application.isInFront()) return <HomeScreen phone={phone} />;
  return null;
}

type SystemPage = NonNullable<ReturnType<PretendPhone['systemPages']['current']>>;

/**
 * The `satisfies` check demands an entry for each system page, so a new page cannot end up without
 * its list.
 */
const permissionsOn = {
  'application-settings': ['notifications', 'activity', 'camera', 'microphone'],
  'usage-access': ['usage-access'],
  'battery-optimization': ['battery-optimization'],
  'exact-alarms': ['exact-alarms'],
} as const satisfies Record<SystemPage, unknown>;

function SettingsPage({ phone, page }: { phone: PretendPhone; page: SystemPage }) {
  // The page has to be closed as well: while one is current, `SystemScreen` keeps it on top even
  // if the application is in front.
  const goBack = () => {
    phone.systemPages.close();
    phone.application.open();
  };
  return (
    <div className="over settings-page">
      <div>
        <p className="soft">הגדרות הטלפון</p>
        <h2>OVRA</h2>
      </div>
      <div className="card">
        <Permissions phone={phone} only={permissionsOn[page]} />
      </div>
      <button type="button" className="strong" onClick={goBack}>
        חזרה לאפליקציה
      </button>
    </div>
  );
}

function HomeScreen({ phone: { application, clock } }: { phone: PretendPhone }) {
  const [now, setNow] = useState(() => new Date(clock.now()));
  useEffect(() => {
    // Reads the phone's clock four times a second, so the display also follows a clock that is set
    // to another time.
    const ticking = setInterval(() => setNow(new Date(clock.now())), 250);
    return () => clearInterval(ticking);
  }, [clock]);
  return (
    <div className="over home">
      <time>{now.toLocaleTimeString('he-IL', { hour: '2-digit', minute: '2-digit' })}</time>
      <p>{now.toLocaleDateString('he-IL', { weekday: 'long', day: 'numeric', month: 'long' })}</p>
      <button type="button" onClick={application.open}>
        <span className="app-icon" aria-hidden="true">
          OVRA
        </span>
        פתיחת OVRA
      </button>
    </div>
  );
}
