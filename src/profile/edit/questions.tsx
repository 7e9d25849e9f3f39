import type { PropsWithChildren } from 'react';
import { he } from '@/i18n/he';
import { Card, Chip, Row, Stack, space, Txt } from '@/ui';
import { SEX_CHOICE, SMOKING_CHOICE } from '../choices';
import { HEALTH_FLAGS } from '../health-flags';
import { smokingStatusFromFlags, withSmokingStatus } from '../smoking-status';
import type { ProfileEditor } from './use-profile-editor';

const ACTIVITY_LEVELS = ['sedentary', 'low', 'moderate', 'high'] as const;

/** The fields of the profile that are chosen from options. */
export function Questions({ editor }: { editor: ProfileEditor }) {
  const { profile } = he;
  const { draft, change } = editor;
  const { flags } = draft;
  return (
    <>
      <Question title={profile.physiologicalSex} hint={profile.physiologicalSexHint}>
        <ChipGroup
          {...SEX_CHOICE}
          value={draft.physiologicalSex}
          onChange={(physiologicalSex) => change({ physiologicalSex })}
        />
      </Question>
      <Question title={profile.activityLevel}>
        <ChipGroup
          label={profile.activityLevel}
          options={ACTIVITY_LEVELS}
          labels={profile}
          value={draft.activityLevel}
          onChange={(activityLevel) => change({ activityLevel })}
        />
      </Question>
      <Question title={profile.smokingStatus} hint={profile.smokingStatusHint}>
        <ChipGroup
          {...SMOKING_CHOICE}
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

type ChipGroupProps<Value extends string> = {
  label: string;
  options: readonly Value[];
  labels: Record<Value, string>;
  value: string | null;
  onChange: (value: Value) => void;
};

function ChipGroup<Value extends string>(props: ChipGroupProps<Value>) {
  const { label, options, labels, value, onChange } = props;
  return (
    <Row wrap role="group" aria-label={label}>
      {options.map((option) => (
        <Chip
          key={option}
          label={labels[option]}
          selected={option === value}
          onPress={() => onChange(option)}
        />
      ))}
    </Row>
  );
}

function HealthFlags({ editor: { draft, change } }: { editor: ProfileEditor }) {
  const labels = he.profile.flag;
  const { flags } = draft;
  return (
    <Row wrap>
      {HEALTH_FLAGS.map((flag) => {
        const selected = flags.includes(flag);
        return (
          <Chip
            key={flag}
            label={labels[flag]}
            selected={selected}
            onPress={() =>
              change({
                flags: selected ? flags.filter((marked) => marked !== flag) : [...flags, flag],
              })
            }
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
