/*
 * Draws a row whose button makes the phone walk 500 steps through `steps.walk`.
 */
import type { PretendPhone } from '@/platform/pretend-phone';

const WALK = 500;

export function Walk({ steps }: { steps: PretendPhone['steps'] }) {
  return (
    <div className="row">
      הליכה קצרה
      <button type="button" className="quiet" onClick={() => steps.walk(WALK)}>
        עוד {WALK} צעדים
      </button>
    </div>
  );
}
