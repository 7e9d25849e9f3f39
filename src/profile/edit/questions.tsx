import type { PropsWithChildren } from 'react';
import { he } from '@/i18n/he';
import { Card, Row, Stack, space, Txt } from '@/ui';
import { ActivityChoice, SexChoice, SmokingChoice } from '../choices';
import { HEALTH_FLAGS } from '../health-flags';
import { SetupChoice } from '../setup-choice';
import { smokingStatusFromFlags, withSmokingStatus } from '../smoking-status';
import type { ProfileEditor } from './use-profile-editor';

/** What is chosen, not typed. */
export function Questions({ editor }: { editor: ProfileEditor }) {
  const { profile } = he;
  const { draft, change } = editor;
  const { flags } = draft;
  return (
    <>
      <Question title={profile.physiologicalSex} hint={profile.physiologicalSexHint}>
        <SexChoice
          value={draft.physiologicalSex}
          onChange={(physiologicalSex) => change({ physiologicalSex })}
        />
      </Question>
      <Question title={profile.activityLevel}>
        <ActivityChoice
          value={draft.activityLevel}
          onChange={(activityLevel) => change({ activityLevel })}
        />
      </Question>
      <Question title={profile.smokingStatus} hint={profile.smokingStatusHint}>
        <SmokingChoice
          value={smokingStatusFromFlags(flags)}
          onChange={(status) => change({ flags: withSmokingStatus(flags, status) })}
        />
      </Question>
      <Question title={profile.healthFlags} hint={profile.healthFlagsHint}>
        <HealthFlags editor={editor} />
      </Question>
    </>
  );
}

function HealthFlags({ editor: { draft, change } }: { editor: ProfileEditor }) {
  const labels = he.profile.flag;
  const { flags } = draft;
  return (
    <Row wrap align="stretch">
      {HEALTH_FLAGS.map((flag) => {
        const selected = flags.includes(flag);
        return (
          <SetupChoice
            key={flag}
            label={labels[flag]}
            selected={selected}
            onPress={() =>
              change({
                flags: selected ? flags.filter((marked) => marked !== flag) : [...flags, flag],
              })
            }
            style={{ flexGrow: 1 }}
          />
        );
      })}
    </Row>
  );
}

function Question({ title, hint, children }: PropsWithChildren<{ title: string; hint?: string }>) {
  return (
    <Card>
      <Stack gap={space.md}>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {title}
          </Txt>
          {hint ? (
            <Txt variant="caption" tone="muted">
              {hint}
            </Txt>
          ) : null}
        </Stack>
        {children}
      </Stack>
    </Card>
  );
}
