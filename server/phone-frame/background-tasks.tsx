/*
 * Lists the registered background tasks, each with a button to run it, and a checkbox that forbids
 * background work. The restriction is read from the phone at each render and not copied into
 * state, while each row keeps the outcome of its own last run.
 */
import { useState } from 'react';
import type { PretendPhone } from '@/platform/pretend-phone';

/** Runs background tasks on demand, which a real phone schedules itself. */
export function BackgroundTasks({ tasks }: { tasks: PretendPhone['backgroundTasks'] }) {
  const restricted = tasks.isRestricted();
  return (
    <details>
      <summary>עבודה ברקע</summary>
      <div className="entries">
        <label className="row">
          אסורה, לחיסכון בסוללה
          <input
            type="checkbox"
            checked={restricted}
            onChange={() => tasks.restrict(!restricted)}
          />
        </label>
        {tasks.registered().map((name) => (
          <Task key={name} name={name} onRun={() => tasks.run(name)} />
        ))}
      </div>
    </details>
  );
}

/**
 * The button's label for each state. The keys are also the type of a row's state, so a new state
 * needs a text here.
 */
const results = { waiting: 'הרצה עכשיו', running: 'רצה…', done: 'רצה בהצלחה', failed: 'נכשלה' };

function Task({ name, onRun }: { name: string; onRun: () => Promise<void> }) {
  const [result, setResult] = useState<keyof typeof results>('waiting');
  const run = () => {
    setResult('running');
    // Success and failure are handled in the same `then`, so a task that rejects ends as "failed"
    // in its row and not as an unhandled rejection.
    onRun().then(
      () => setResult('done'),
      () => setResult('failed'),
    );
  };
  return (
    <div className="row">
      <code>{name}</code>
      <button type="button" className="quiet" onClick={run}>
        {results[result]}
      </button>
    </div>
  );
}
