import { useState } from 'react';
import { isSettled, type SupplementDose } from '../doses';
import { DoseCard } from './dose-card';
import { SettledDose } from './settled-dose';
import { doseKey, type Routine } from './use-routine';

type DoseListProps = { doses: readonly SupplementDose[]; routine: Routine };

/** The doses of a day. Their order stays the same until the screen is opened again. */
export function DoseList({ doses, routine }: DoseListProps) {
  /** Whose options are open. */
  const [opened, setOpened] = useState<string | null>(null);
  /** A dose that is settled now keeps its size: nothing may move under the finger. */
  const [touched, setTouched] = useState<readonly string[]>([]);
  /** Doses that were settled when the screen was opened are listed last. */
  const [listedLast] = useState(() => doses.filter(({ log }) => isSettled(log)).map(doseKey));
  const isListedLast = (dose: SupplementDose) => listedLast.includes(doseKey(dose));
  const next = doses.find(({ log }) => !isSettled(log));
  const listed = [...doses.filter((dose) => !isListedLast(dose)), ...doses.filter(isListedLast)];
  return listed.map((dose) => {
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
