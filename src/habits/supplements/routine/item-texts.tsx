import type { SupplementRow } from '@/store/rows';
import { Stack, Txt } from '@/ui';

export function ItemTexts({ item: { name, instruction } }: { item: SupplementRow }) {
  return (
    <Stack gap={2}>
      <Txt variant="h3" weight="bold">
        {name}
      </Txt>
      {instruction ? (
        <Txt variant="bodySm" tone="muted">
          {instruction}
        </Txt>
      ) : null}
    </Stack>
  );
}
