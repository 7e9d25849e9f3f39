/*
 * Shows whether the application is in front, with one button that either leaves it or opens it
 * again.
 */
import type { PretendPhone } from '@/platform/pretend-phone';

export function Foreground({ application }: { application: PretendPhone['application'] }) {
  const inFront = application.isInFront();
  return (
    <div className="row">
      {inFront ? 'האפליקציה על המסך' : 'האפליקציה ברקע'}
      <button
        type="button"
        className="quiet"
        onClick={inFront ? application.leave : application.open}
      >
        {inFront ? 'למסך הבית' : 'חזרה אליה'}
      </button>
    </div>
  );
}
