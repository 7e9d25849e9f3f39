import type { PretendPhone } from '@/platform/pretend-phone';

const WALK = 500;

export function Steps({ phone: { application, steps } }: { phone: PretendPhone }) {
  // Whoever walks puts the phone away, and looks at it again afterwards.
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
