import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { StepSource } from '@/steps/sources/step-sources';
import { Banner, Button, Card, Row, Stack, StepsIcon, space, Txt } from '@/ui';
import { stepSourcePresentation } from '../step-source-presentation';
import { CardTitle } from './card-title';
import { openApplicationSettings } from './open-application-settings';
import { StatusBadge } from './status-badge';
import type { Permissions } from './use-permissions';

export function StepsCard({ permissions: { busy, steps } }: { permissions: Permissions }) {
  const { permissionsHub } = he;
  const { source, status } = steps;
  const texts = source.texts.permissions;
  const needsConnection = steps.state !== 'granted' && steps.state !== 'checking';
  return (
    <Card>
      <Stack gap={space.lg}>
        <CardTitle
          state={steps.state}
          title={permissionsHub.stepsTitle}
          icon={<StepsIcon />}
          badge={<StatusBadge state={steps.state} labels={permissionsHub.status} />}
        />
        <Txt variant="bodySm" tone="muted">
          {permissionsHub.stepsBody}
        </Txt>
        {needsConnection ? (
          <Txt variant="caption" tone="warning">
            {stepSourcePresentation(status).body}
          </Txt>
        ) : null}
        {steps.isProfileReady ? null : (
          <Banner
            tone="warning"
            title={permissionsHub.profileRequired}
            body={permissionsHub.profileRequiredBody}
          />
        )}
        {steps.isUnavailable ? (
          <Banner
            tone="warning"
            title={permissionsHub.stepsSourceUnavailable}
            body={texts.unavailable}
          />
        ) : null}
        <SourceChoice source={source} disabled={busy !== null} onChoose={steps.choose} />
        {steps.isEmpty ? (
          <Banner
            tone="warning"
            title={permissionsHub.healthNoDataTitle}
            body={permissionsHub.healthNoDataBody}
          />
        ) : null}
        <Txt variant="caption" tone="muted">
          {texts.note}
        </Txt>
        {steps.failure === 'choice' ? (
          <Banner tone="warning" title={permissionsHub.sourceFailed} />
        ) : null}
        {steps.failure === 'connection' ? (
          <>
            <Banner
              tone="warning"
              title={permissionsHub.stepsFailed}
              body={permissionsHub.settingsHelp}
            />
            <Button
              variant="secondary"
              label={permissionsHub.openSettings}
              onPress={openApplicationSettings}
            />
          </>
        ) : null}
        {needsConnection && !steps.isUnavailable && steps.isProfileReady ? (
          <Button
            label={permissionsHub.stepsAction}
            loading={busy === 'activity'}
            disabled={busy !== null}
            onPress={steps.connect}
          />
        ) : null}
      </Stack>
    </Card>
  );
}

type SourceChoiceProps = {
  source: StepSource;
  disabled: boolean;
  onChoose: (source: StepSource) => void;
};

function SourceChoice({ source, disabled, onChoose }: SourceChoiceProps) {
  const { permissionsHub } = he;
  const { stepSources } = useApp();
  return (
    <Stack gap={space.sm}>
      <Txt weight="bold">{permissionsHub.stepsSourceTitle}</Txt>
      <Row align="stretch">
        {stepSources.map((option) => (
          <Button
            key={option.id}
            label={option.texts.permissions.name}
            variant={option.id === source.id ? 'primary' : 'secondary'}
            accessibilityState={{ selected: option.id === source.id }}
            aria-pressed={option.id === source.id}
            disabled={disabled}
            onPress={() => onChoose(option)}
            style={{ flex: 1, paddingHorizontal: space.sm }}
          />
        ))}
      </Row>
    </Stack>
  );
}
