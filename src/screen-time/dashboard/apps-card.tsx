import { useState } from 'react';
import { formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, Card, ProgressBar, Row, SectionHeader, Stack, space, Txt, useTheme } from '@/ui';
import type { ReadyDay } from './ready-day';

const COLLAPSED_LENGTH = 5;

export function AppsCard({ day }: { day: ReadyDay }) {
  const { screenTime } = he;
  const { colors } = useTheme();
  const [showsAll, setShowsAll] = useState(false);
  const { apps, totalMinutes } = day;
  return (
    <Card>
      <Stack gap={space.lg}>
        <SectionHeader title={screenTime.appsTitle} subtitle={screenTime.appsSubtitle} />
        {apps.length === 0 ? (
          <Txt variant="bodySm" tone="muted">
            {screenTime.noApps}
          </Txt>
        ) : null}
        {apps
          .slice(0, showsAll ? apps.length : COLLAPSED_LENGTH)
          .map(({ packageName, appName, minutes }) => (
            <Stack key={packageName} gap={6}>
              <Row justify="space-between" gap={space.md}>
                <Txt weight="medium" numberOfLines={2} style={{ flex: 1 }}>
                  {appName}
                </Txt>
                <Txt variant="bodySm" tone="muted">
                  {formatScreenTimeDuration(minutes)}
                </Txt>
              </Row>
              <ProgressBar
                height={6}
                color={colors.domainSleep}
                ratio={totalMinutes > 0 ? minutes / totalMinutes : null}
                accessibilityLabel={appName}
              />
            </Stack>
          ))}
        {apps.length > COLLAPSED_LENGTH ? (
          <Button
            variant="ghost"
            label={showsAll ? screenTime.showFewerApps : screenTime.showAllApps}
            aria-expanded={showsAll}
            onPress={() => setShowsAll(!showsAll)}
          />
        ) : null}
      </Stack>
    </Card>
  );
}
