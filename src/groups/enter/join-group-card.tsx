import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { fontFamily, LabelledField, LockIcon, Row, Txt } from '@/ui';
import { joinGroupWithCode } from '../group-calls';
import { normalizeInviteCode } from '../invite-codes';
import { EnterCard, type EnterGroupProps } from './enter-card';

/** Form for joining a group with an invite code. */
export function JoinGroupCard({ onDone, isBusy, runExclusive }: EnterGroupProps) {
  const { session } = useApp();
  const { groups } = he;
  const [code, setCode] = useState('');
  const joining = useAction(async (typed: string) => {
    const joined = await joinGroupWithCode(typed, { expectedOwnerId: session.ownerId });
    if (!joined.ok) return joined.message;
    setCode('');
    onDone(joined.value, false);
    return null;
  });
  return (
    <EnterCard
      Icon={LockIcon}
      title={groups.joinTitle}
      body={groups.joinBody}
      error={joining.result}
      button={{
        variant: 'secondary',
        label: joining.running ? groups.joining : groups.joinAction,
        loading: joining.running !== null,
        disabled: isBusy || code === '',
        onPress: () => runExclusive(() => joining.run(code)),
      }}
    >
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
    </EnterCard>
  );
}
