import type { ComponentType, PropsWithChildren } from 'react';
import type { GroupRecord } from '@/api/group-schemas';
import { Button, type ButtonProps, Card, type IconProps, Row, Stack, Txt, useTheme } from '@/ui';

export type WayIntoGroup = {
  /** Called with the group that was opened or joined. */
  onDone: (group: GroupRecord, sharingFailed: boolean) => void;
  /** This card or the other one is at work. */
  isBusy: boolean;
  runAlone: (work: () => Promise<void>) => void;
};

type EnterCardProps = PropsWithChildren<{
  Icon: ComponentType<IconProps>;
  title: string;
  body: string;
  /** Why the last press led nowhere. */
  refusal: string | null;
  button: ButtonProps;
}>;

/** One of the ways into a group, with what it needs to be told. */
export function EnterCard({ Icon, title, body, refusal, button, children }: EnterCardProps) {
  const { colors } = useTheme();
  return (
    <Card>
      <Stack>
        <Row>
          <Icon size={24} color={colors.action} />
          <Txt variant="h3" weight="bold" style={{ flexShrink: 1 }}>
            {title}
          </Txt>
        </Row>
        <Txt variant="bodySm" tone="muted">
          {body}
        </Txt>
        {children}
        {refusal ? (
          <Txt variant="caption" tone="danger" role="alert">
            {refusal}
          </Txt>
        ) : null}
        <Button {...button} />
      </Stack>
    </Card>
  );
}
