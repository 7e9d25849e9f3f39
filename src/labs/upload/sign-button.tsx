import { StyleSheet } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { ANALYTES } from '@/store/analytes';
import { splitSign } from '@/store/lab-values';
import { Button, hitTarget } from '@/ui';
import { withNextSign } from '../lab-draft';
import type { LabEntry } from '../lab-report';
import type { EntryChange } from './use-lab-upload';

type SignButtonProps = {
  entry: LabEntry;
  disabled: boolean;
  onChange: (change: EntryChange) => void;
};

const NAMES = { '<': he.labs.belowValue, '>': he.labs.aboveValue };

function nameOf(value: string): string {
  const { sign } = splitSign(value);
  return sign ? NAMES[sign] : he.labs.exactValue;
}

/** Switches a value between exact, below and above: Android's number keyboard has no "<" and ">". */
export function SignButton({ entry, disabled, onChange }: SignButtonProps) {
  const { analyteId, value } = entry;
  return (
    <Button
      variant="secondary"
      size="lg"
      // Isolated, since "<" is mirrored in Hebrew text.
      label={ltr(splitSign(value).sign ?? '=')}
      accessibilityLabel={`${ANALYTES[analyteId].nameHe}, ${nameOf(value)}`}
      disabled={disabled}
      repeats
      onPress={() => {
        onChange((current) => ({ value: withNextSign(current.value) }));
        system.announce(nameOf(withNextSign(value)));
      }}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'auto',
    minWidth: hitTarget,
    minHeight: 52,
    paddingHorizontal: 0,
    paddingVertical: 0,
  },
});
