import { Fragment } from 'react';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { stepSourceNote } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import { Card, Disclosure, Divider, Fact, Txt } from '@/ui';
import type { HealthStatus } from '../types';
import type { StepsWeek } from './use-steps-week';

/** For whoever wants to know more: what each source does, and what became of its readings. */
export function SourceDetails({ week }: { week: StepsWeek | null }) {
  const { healthStatus, stepSources } = useApp();
  const { common, health, uiSettings } = he;
  const note = stepSourceNote(healthStatus);
  const sources = week?.today?.sources.join(', ');
  return (
    <Card>
      {stepSources.map(({ id, texts }) => (
        <Fragment key={id}>
          <Disclosure title={texts.choice}>
            {[texts.choiceBody, ...texts.limits].map((text) => (
              <Txt key={text} variant="bodySm" tone="muted">
                {text}
              </Txt>
            ))}
          </Disclosure>
          <Divider />
        </Fragment>
      ))}
      <Disclosure title={uiSettings.sourceDetails}>
        {note ? (
          <Txt variant="bodySm" tone="muted">
            {note}
          </Txt>
        ) : null}
        <Fact name={uiSettings.permissions} value={permissionsOf(healthStatus)} />
        <Fact name={health.sourcesUsed} value={sources ? ltr(sources) : common.noData} />
        <Fact
          name={health.duplicatesSkipped}
          value={week ? formatNumber(week.skipped) : common.noData}
        />
        <Txt variant="caption" tone="muted">
          {uiSettings.duplicatesHint}
        </Txt>
        <Txt variant="caption" tone="muted">
          {uiSettings.disconnectHint}
        </Txt>
      </Disclosure>
    </Card>
  );
}

function permissionsOf(status: HealthStatus | null) {
  const { common, uiSettings } = he;
  const words: Record<HealthStatus['permissions'], string> = {
    granted: uiSettings.permissionGranted,
    denied: uiSettings.permissionDenied,
    'not-requested': uiSettings.permissionNotRequested,
    'not-applicable': uiSettings.permissionNotApplicable,
  };
  return status ? words[status.permissions] : common.noData;
}
