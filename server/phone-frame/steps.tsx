import type { PretendPhone } from '@/platform/pretend-phone';

const WALK = 500;

export function Steps({ phone: { application, steps } }: { phone: PretendPhone }) {
  // The application is in the background during the walk, and imports the steps on its return.
  const walk = () => {
    const wasInFront = application.isInFront();
    application.leave();
    steps.walk(WALK);
    if (wasInFront) application.open();
  };
  return (
    <div className="row">
      הליכה קצרה
      <button type="button" className="quiet" onClick={walk}>
        עוד {WALK} צעדים
      </button>
    </div>
  );
}
