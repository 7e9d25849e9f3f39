/*
 * Lays out the phone with the application's page, and beside it the controls that act on the
 * pretend phone. The ref to the page is shared: `usePhone` takes it to provide the phone, `Phone`
 * receives it for the display, and `ExampleData` reloads the page through it.
 */
import { useRef } from 'react';
import { BackgroundTasks } from './background-tasks';
import { Camera } from './camera';
import { ExampleData } from './example-data';
import { Foreground } from './foreground';
import { Night } from './night';
import { Channels, Notifications, Scheduled } from './notifications';
import { Permissions } from './permissions';
import { Phone } from './phone';
import { Steps } from './steps';
import { usePhone } from './use-phone';

/** The application in a phone, with controls for what a browser lacks. */
export function Frame() {
  const page = useRef<HTMLIFrameElement>(null);
  // Null as long as there is no phone to control. The controls get this object or parts of it and
  // read them while rendering, so most of them show a change only when this component renders
  // again.
  const phone = usePhone(page);
  // `ExampleData` stands outside the condition, as it copes with a missing phone by disabling its
  // button. The other controls read from the phone at once and would fail on null.
  return (
    <>
      <Phone page={page} phone={phone} />
      <main className="side">
        <header>
          <h1>OVRA</h1>
          <p className="soft">
            האפליקציה פועלת כאן כמו בטלפון, והנתונים נשמרים בדפדפן הזה. מה שאין לדפדפן נמצא כאן, לצד
            המסך.
          </p>
        </header>
        <ExampleData page={page} phone={phone} />
        {phone && (
          <>
            <Camera camera={phone.camera} />
            <Notifications tray={phone.notifications} />
            <section>
              <h2>הטלפון</h2>
              <div className="card list">
                <Foreground application={phone.application} />
                <Steps phone={phone} />
                <Night phone={phone} />
                <Scheduled tray={phone.notifications} />
                <Channels tray={phone.notifications} />
                <details>
                  <summary>הרשאות</summary>
                  <Permissions phone={phone} />
                </details>
                <BackgroundTasks tasks={phone.backgroundTasks} />
              </div>
            </section>
          </>
        )}
      </main>
    </>
  );
}
