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
  const { session, refreshGroups } = useApp();
  const { groups } = he;
  const [code, setCode] = useState('');
  const joining = useAction(async (typed: string) => {
    const joined = await joinGroupWithCode(typed, { expectedOwnerId: session.ownerId });
    // Also after a failure: the response to this or an earlier attempt may have been lost.
    refreshGroups();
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
      <InviteCodeField
        value={code}
        editable={!isBusy}
        onChange={(typed) => {
          setCode(typed);
          joining.forget();
        }}
      />
      <Txt variant="caption" tone="muted">
        {groups.codeHint}
      </Txt>
    </EnterCard>
  );
}

type InviteCodeFieldProps = {
  value: string;
  /** Called with the normalized code. */
  onChange: (code: string) => void;
  editable: boolean;
};

function InviteCodeField({ value, onChange, editable }: InviteCodeFieldProps) {
  const { codeHint, codeLabel, codePlaceholder } = he.groups;
  return (
    <Row>
      <LabelledField
        label={codeLabel}
        accessibilityHint={codeHint}
        placeholder={codePlaceholder}
        value={value}
        editable={editable}
        autoCapitalize="characters"
        autoCorrect={false}
        autoComplete="off"
        onChangeText={(text) => onChange(normalizeInviteCode(text))}
        style={{
          fontFamily: fontFamily.bold,
          letterSpacing: 2,
          textAlign: 'left',
          writingDirection: 'ltr',
        }}
      />
    </Row>
  );
}
