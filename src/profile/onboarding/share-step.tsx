import { he } from '@/i18n/he';
import {
  Avatar,
  Badge,
  Banner,
  Card,
  FriendsIcon,
  Row,
  Stack,
  space,
  Txt,
  WorkoutIcon,
} from '@/ui';
import { SetupChoice } from '../setup-choice';
import { StepIntro } from './step-intro';
import type { Onboarding } from './use-onboarding';

export function ShareStep({ wizard }: { wizard: Onboarding }) {
  const { groups, labs, onboarding, privacy, tabs } = he;
  const { shareName, shareWorkouts, displayName } = wizard.answers;
  const shownName = (shareName && displayName.trim()) || groups.anonymousMember;
  return (
    <>
      <StepIntro title={onboarding.shareTitle} />
      <Stack gap={space.sm}>
        <SetupChoice
          Icon={FriendsIcon}
          label={privacy.shareName}
          selected={shareName}
          onPress={() => wizard.answer({ shareName: !shareName })}
        />
        <SetupChoice
          Icon={WorkoutIcon}
          label={privacy.shareWorkouts}
          selected={shareWorkouts}
          onPress={() => wizard.answer({ shareWorkouts: !shareWorkouts })}
        />
        <Txt variant="caption" tone="muted">
          {privacy.workoutsNotShownYet}
        </Txt>
      </Stack>
      <Card style={{ marginVertical: space.md }}>
        <Stack>
          <Txt weight="bold">{onboarding.sharePreviewBody}</Txt>
          <Row gap={space.md}>
            <Avatar name={shownName} size={40} />
            <Txt weight="medium" style={{ flex: 1 }}>
              {shownName}
            </Txt>
          </Row>
          <Row wrap>
            {shareWorkouts ? <Badge tone="success" label={tabs.workout} /> : null}
            <Txt variant="caption" tone="muted">
              {groups.sharing.manageGroupsBody}
            </Txt>
          </Row>
        </Stack>
      </Card>
      <Banner
        tone="neutral"
        title={privacy.neverShared}
        body={`${privacy.neverSharedList} ${labs.countInGroups}`}
      />
    </>
  );
}
