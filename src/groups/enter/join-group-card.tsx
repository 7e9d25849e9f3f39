import { useState } from 'react';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { Button, Card, LabelledField, LockIcon, Row, Stack, Txt, useTheme } from '@/ui';
import { joinGroupWithCode } from '../group-calls';
import { normalizeInviteCode } from '../invite-codes';
import type { EnterCardProps } from './no-group-paths';

export function JoinGroupCard({ onDone, isBusy, runAlone }: EnterCardProps) {
  const { session, strings } = useApp();
  const { groups } = strings;
  const { colors, fontFamily } = useTheme();
  const [code, setCode] = useState('');
  const joining = useAction(async (typed: string) => {
    const joined = await joinGroupWithCode(typed, { expectedOwnerId: session.ownerId });
    if (!joined.ok) return joined.message;
    setCode('');
    onDone(joined.value, false);
    return null;
  });
  return (
    <Card>
      <Stack>
        <Row>
          <LockIcon size={24} color={colors.action} />
          <Txt variant="h3" weight="bold" style={{ flexShrink: 1 }}>
            {groups.joinTitle}
          </Txt>
        </Row>
        <Txt variant="bodySm" tone="muted">
          {groups.joinBody}
        </Txt>
        <Row>
          <LabelledField
            label={groups.codeLabel}
            accessibilityHint={groups.codeHint}
            placeholder={groups.codePlaceholder}
            value={code}
            editable={!isBusy}
            autoCapitalize="characters"
            autoCorrect={false}
            autoComplete="off"
            onChangeText={(text) => {
              setCode(normalizeInviteCode(text));
              joining.forget();
            }}
            style={{
              fontFamily: fontFamily.bold,
              letterSpacing: 2,
              textAlign: 'left',
              writingDirection: 'ltr',
            }}
          />
        </Row>
        <Txt variant="caption" tone="muted">
          {groups.codeHint}
        </Txt>
        {joining.result ? (
          <Txt variant="caption" tone="danger" role="alert">
            {joining.result}
          </Txt>
        ) : null}
        <Button
          variant="secondary"
          label={joining.running ? groups.joining : groups.joinAction}
          loading={joining.running !== null}
          disabled={isBusy || code === ''}
          onPress={() => runAlone(() => joining.run(code))}
        />
      </Stack>
    </Card>
  );
}
