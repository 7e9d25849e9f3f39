import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { he } from '@/i18n/he';
import { formatLabValue } from '@/labs/format-value';
import { ANALYTES } from '@/store/analytes';
import type { LabTrend } from '@/store/lab-trends';
import {
  AdaptiveGrid,
  Badge,
  Button,
  Card,
  Divider,
  LabIcon,
  Row,
  SectionHeader,
  Stack,
  space,
  Txt,
} from '@/ui';

const MAX_SHOWN = 4;

/** The latest values of the first lab markers. */
export function LabSection({ trends }: { trends: readonly LabTrend[] }) {
  const { common, labs } = he;
  const router = useRouter();
  const measured = trends
    .flatMap(({ analyteId, points }) => {
      const latest = points.at(-1);
      return latest ? [{ analyteId, latest }] : [];
    })
    .slice(0, MAX_SHOWN);
  return (
    <Stack gap={0}>
      <SectionHeader title={labs.title} />
      <Card>
        <Stack>
          <Row justify="space-between" wrap>
            <Row>
              <LabIcon />
              <Txt weight="medium">{labs.markers}</Txt>
            </Row>
            <Badge label={common.privateToYou} />
          </Row>
          {measured.length === 0 ? (
            <Txt variant="bodySm" tone="muted">
              {labs.emptyBody}
            </Txt>
          ) : (
            <Stack gap={0}>
              {measured.map(({ analyteId, latest }, index) => (
                <Fragment key={analyteId}>
                  {index > 0 ? <Divider /> : null}
                  <Row wrap justify="space-between" style={{ paddingVertical: space.lg }}>
                    <Txt weight="medium">{ANALYTES[analyteId].nameHe}</Txt>
                    <Txt weight="bold">{formatLabValue(analyteId, latest)}</Txt>
                  </Row>
                </Fragment>
              ))}
            </Stack>
          )}
          <AdaptiveGrid minItemWidth={220}>
            <Button
              variant="secondary"
              label={labs.viewTrends}
              onPress={() => router.push('/labs/trends')}
            />
            <Button label={labs.upload} onPress={() => router.push('/labs/upload')} />
          </AdaptiveGrid>
        </Stack>
      </Card>
    </Stack>
  );
}
