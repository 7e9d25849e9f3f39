import { useState } from 'react';
import { isSettled, type SupplementDose } from '../doses';
import { DoseCard } from './dose-card';
import { SettledDose } from './settled-dose';
import { doseKey, type Routine } from './use-routine';

type DoseListProps = { doses: readonly SupplementDose[]; routine: Routine };

/** The doses of a day, for as long as somebody looks at them. */
export function DoseList({ doses, routine }: DoseListProps) {
  /** Whose options are open. */
  const [opened, setOpened] = useState<string | null>(null);
  /** A dose that is settled now keeps its size: nothing may move under the finger. */
  const [touched, setTouched] = useState<readonly string[]>([]);
  /** What was behind somebody who came to look stands below what is still to come. */
  const [behind] = useState(() => doses.filter(({ log }) => isSettled(log)).map(doseKey));
  const isBehind = (dose: SupplementDose) => behind.includes(doseKey(dose));
  const next = doses.find(({ log }) => !isSettled(log));
  const inView = [...doses.filter((dose) => !isBehind(dose)), ...doses.filter(isBehind)];
  return inView.map((dose) => {
    const key = doseKey(dose);
    const touch = (isOpen: boolean) => {
      setTouched((known) => [...known, key]);
      setOpened(isOpen ? key : null);
    };
    return isSettled(dose.log) && !touched.includes(key) ? (
      <SettledDose key={key} dose={dose} onOpen={() => touch(true)} />
    ) : (
      <DoseCard
        key={key}
        dose={dose}
        isNext={dose === next}
        routine={routine}
        isOpen={key === opened}
        onToggle={() => touch(key !== opened)}
        onRecord={(status) => {
          touch(false);
          routine.record(dose, status);
        }}
      />
    );
  });
}
