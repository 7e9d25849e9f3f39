import { useState } from 'react';
import { doseKey, type SupplementDose } from '../doses';
import { DoseCard } from './dose-card';
import type { Routine } from './use-routine';

type DoseListProps = { doses: readonly SupplementDose[]; routine: Routine };

/** The doses of a day, the earliest first. */
export function DoseList({ doses, routine }: DoseListProps) {
  /** The key of the dose whose options are open. */
  const [opened, setOpened] = useState<string | null>(null);
  return doses.map((dose) => {
    const key = doseKey(dose);
    return (
      <DoseCard
        key={key}
        dose={dose}
        routine={routine}
        isOpen={key === opened}
        onToggle={() => setOpened(key === opened ? null : key)}
        onRecord={(status) => {
          setOpened(null);
          routine.record(dose, status);
        }}
      />
    );
  });
}
