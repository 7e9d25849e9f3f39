import { Stack, space, Txt } from '@/ui';
import { TextField, type TextFieldProps } from '@/ui/text-field';

/** A field below its label. */
export function ProfileField({ label, ...rest }: TextFieldProps) {
  return (
    <Stack gap={space.xs} style={{ flex: 1, minWidth: 0 }}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      <TextField label={label} {...rest} />
    </Stack>
  );
}
