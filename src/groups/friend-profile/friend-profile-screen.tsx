import { useLocalSearchParams } from 'expo-router';
import { Fragment } from 'react';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader, useGoBack } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import {
  Avatar,
  Banner,
  Card,
  Divider,
  Row,
  Screen,
  SectionHeader,
  Stack,
  StateView,
  space,
  Txt,
} from '@/ui';
import { memberDisplayName } from '../group-display';
import { GroupNotLoaded } from '../group-not-loaded';
import { GroupDailyNutrition } from '../members/daily-nutrition';
import { GroupMealPhotos } from '../members/meal-photos';
import { memberShareDateKey, memberSharedMetrics } from '../members/member-shares';
import { textParam } from '../route-param';
import { SharedRow } from './shared-row';
import { type Friend, useFriend } from './use-friend';

/** What one member of a group shares with the others today. */
export function FriendProfileScreen() {
  const { common, groups, profile } = he;
  const { groupId, userId } = useLocalSearchParams();
  const goBack = useGoBack();
  const reading = useFriend(textParam(groupId), textParam(userId));
  const { data, error, loading } = reading;
  const isMissing = !data && !error && !loading;
  return (
    <Screen>
      <SubScreenHeader title={profile.friendTitle} />
      {isMissing ? (
        <StateView
          state="error"
          title={profile.friendNotFound}
          actionLabel={common.back}
          onAction={goBack}
        />
      ) : null}
      {!data && !isMissing ? (
        <GroupNotLoaded reading={reading} onBack={goBack} withReason={false} />
      ) : null}
      {data ? (
        <Stack gap={space.lg}>
          {error ? <Banner tone="warning" title={groups.refreshFailedKeepData} /> : null}
          <Identity friend={data} />
          <SharedToday member={data.member} />
        </Stack>
      ) : null}
    </Screen>
  );
}

function Identity({ friend: { member, profile: shown } }: { friend: Friend }) {
  const { groups, profile } = he;
  const name = shown?.displayName ?? memberDisplayName(member);
  const isNameHidden = name === '' || !member.displayName?.trim();
  return (
    <>
      <Card>
        <Row gap={space.lg}>
          <Avatar name={name} uri={shown?.avatarDataUri ?? member.avatarUrl} size={64} />
          <Stack gap={space.xs} style={{ flex: 1, minWidth: 0 }}>
            <Txt variant="h2" weight="bold">
              {name}
            </Txt>
            {member.joinedAt ? (
              <Txt variant="caption" tone="muted">
                {`${groups.memberSince} ${formatDate(member.joinedAt.slice(0, 10))}`}
              </Txt>
            ) : null}
          </Stack>
        </Row>
      </Card>
      <Banner title={profile.friendSubtitle} />
      {isNameHidden ? <Banner tone="neutral" title={profile.friendNameHiddenBody} /> : null}
    </>
  );
}

function SharedToday({ member }: Pick<Friend, 'member'>) {
  const { timeZone, today } = useApp();
  const { groups, profile } = he;
  const metrics = memberSharedMetrics(member, today, timeZone);
  const updatedOn = memberShareDateKey(member, timeZone);
  const sharesAnything = metrics.some(({ visible }) => visible);
  return (
    <>
      {sharesAnything ? null : (
        <Banner
          tone="neutral"
          title={profile.friendHidden}
          body={profile.friendSharingHiddenBody}
        />
      )}
      <Stack gap={0}>
        <SectionHeader title={groups.todayTogether} />
        <Card>
          {metrics.map((metric, index) => (
            <Fragment key={metric.key}>
              {index > 0 ? <Divider /> : null}
              <SharedRow metric={metric} neverSynced={updatedOn === null} />
            </Fragment>
          ))}
        </Card>
      </Stack>
      <GroupDailyNutrition member={member} />
      <Card>
        <GroupMealPhotos member={member} detailed />
      </Card>
      {updatedOn && sharesAnything ? (
        <Txt variant="caption" tone="muted">
          {`${profile.friendUpdatedAt} ${formatDate(updatedOn)}`}
        </Txt>
      ) : null}
    </>
  );
}
