import { he } from '@/i18n/he';
import { Avatar, Banner, Card, FriendsIcon, Row, Stack, space, Txt } from '@/ui';
import { nameForOthers } from '../personal-details';
import { SetupChoice } from '../setup-choice';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function ShareStep({ wizard }: { wizard: Onboarding }) {
  const { groups, onboarding, privacy } = he;
  const { shareName, displayName } = wizard.answers;
  const shownName = (shareName && nameForOthers(displayName)) || groups.anonymousMember;
  return (
    <>
      <StepIntro title={onboarding.shareTitle} />
      <SetupChoice
        Icon={FriendsIcon}
        label={privacy.shareName}
        selected={shareName}
        onPress={() => wizard.answer({ shareName: !shareName })}
      />
      <Card style={{ marginVertical: space.md }}>
        <Stack>
          <Txt weight="bold">{onboarding.sharePreviewBody}</Txt>
          <Row gap={space.md}>
            <Avatar name={shownName} uri={shareName ? wizard.knownPhoto : null} size={40} />
            <Txt weight="medium" style={{ flex: 1 }}>
              {shownName}
            </Txt>
          </Row>
        </Stack>
      </Card>
      <Banner tone="neutral" title={privacy.neverShared} body={privacy.neverSharedList} />
    </>
  );
}
