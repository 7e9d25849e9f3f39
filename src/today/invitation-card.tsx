import { type Href, useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { Button, Card, Stack, space, Txt } from '@/ui';

type InvitationCardProps = {
  title: string;
  body: string;
  action: string;
  actionIcon?: ReactNode;
  variant?: 'primary' | 'secondary';
  href: Href;
};

/** A card that leads to another screen. */
export function InvitationCard(invitation: InvitationCardProps) {
  const { title, body, action, actionIcon, variant = 'secondary', href } = invitation;
  const router = useRouter();
  return (
    <Card>
      <Stack>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {title}
          </Txt>
          <Txt variant="caption" tone="muted">
            {body}
          </Txt>
        </Stack>
        <Button
          variant={variant}
          label={action}
          icon={actionIcon}
          onPress={() => router.push(href)}
        />
      </Stack>
    </Card>
  );
}
