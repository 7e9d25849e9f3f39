import { Stack } from './layout';
import { Txt } from './text';
import { TextField, type TextFieldProps } from './text-field';
import { space } from './theme';

/** A field below its label: as wide as there is room, also where several share a row. */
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
