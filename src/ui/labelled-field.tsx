import { Stack } from './layout';
import { Txt } from './text';
import { TextField, type TextFieldProps } from './text-field';
import { space } from './theme';

/** A text field with a visible label above it. Fills its row, or shares it with others. */
export function LabelledField({ label, ...rest }: TextFieldProps) {
  return (
    <Stack gap={space.xs} style={{ width: '100%', minWidth: 0, flexShrink: 1 }}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      <TextField label={label} {...rest} />
    </Stack>
  );
}
