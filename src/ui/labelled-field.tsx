import { Stack } from './layout';
import { Txt } from './text';
import { TextField, type TextFieldProps } from './text-field';
import { space } from './theme';

/** A field below its label. */
export function LabelledField({ label, ...rest }: TextFieldProps) {
  return (
    <Stack gap={space.xs} style={{ flex: 1, minWidth: 0 }}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      <TextField label={label} {...rest} />
    </Stack>
  );
}
