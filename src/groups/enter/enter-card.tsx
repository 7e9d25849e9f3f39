import type { ComponentType, PropsWithChildren } from 'react';
import type { GroupRecord } from '@/api/group-schemas';
import { Button, type ButtonProps, Card, type IconProps, Row, Stack, Txt, useTheme } from '@/ui';

export type EnterGroupProps = {
  /** Called with the group that was created or joined. */
  onDone: (group: GroupRecord, sharingFailed: boolean) => void;
  /** True while this card or the other one is waiting for the server. */
  isBusy: boolean;
  /** Runs the work unless either card is busy. */
  runExclusive: (work: () => Promise<void>) => void;
};

type EnterCardProps = PropsWithChildren<{
  Icon: ComponentType<IconProps>;
  title: string;
  body: string;
  /** Why the last attempt failed. */
  error: string | null;
  button: ButtonProps;
}>;

/** Frame of the cards for creating and for joining a group. */
export function EnterCard({ Icon, title, body, error, button, children }: EnterCardProps) {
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
        {error ? (
          <Txt variant="caption" tone="danger" role="alert">
            {error}
          </Txt>
        ) : null}
        <Button {...button} />
      </Stack>
    </Card>
  );
}
