import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { resolveAndroidStepSource } from '@/store/step-source-choice';
import {
  AdaptiveGrid,
  Banner,
  Button,
  Card,
  Row,
  SectionHeader,
  Stack,
  StepsIcon,
  space,
  Txt,
} from '@/ui';

export function SourceChoice() {
  const { session, settings, selectAndroidStepSource } = useApp();
  const { health } = he;
  const current = resolveAndroidStepSource(settings.androidStepSourceByOwner?.[session.ownerId]);
  const choosing = useAction(selectAndroidStepSource);
  const options = [
    { source: 'phone', title: health.androidPhoneChoice, body: health.androidPhoneBody },
    { source: 'health-connect', title: health.androidHealthChoice, body: health.androidHealthBody },
  ] as const;
  return (
    <View>
      <SectionHeader title={health.androidSourceTitle} subtitle={health.androidSourceBody} />
      <Stack>
        <AdaptiveGrid minItemWidth={280} gap={space.md}>
          {options.map(({ source, ...texts }) => (
            <SourceCard
              key={source}
              {...texts}
              isCurrent={source === current}
              disabled={choosing.running !== null}
              onChoose={() => void choosing.run(source)}
            />
          ))}
        </AdaptiveGrid>
        {choosing.failure ? <Banner tone="warning" title={health.androidSourceFailed} /> : null}
        {current === 'phone' ? <PhoneLimits /> : null}
      </Stack>
    </View>
  );
}

type SourceCardProps = {
  title: string;
  body: string;
  isCurrent: boolean;
  disabled: boolean;
  onChoose: () => void;
};

function SourceCard({ title, body, isCurrent, disabled, onChoose }: SourceCardProps) {
  const { androidSourceChoose, androidSourceSelected } = he.health;
  return (
    <Card style={{ flexGrow: 1 }}>
      <Stack style={{ flexGrow: 1 }}>
        <Row gap={space.md}>
          <StepsIcon />
          <Txt weight="bold" style={{ flex: 1 }}>
            {title}
          </Txt>
        </Row>
        <Txt variant="bodySm" tone="muted" style={{ flexGrow: 1 }}>
          {body}
        </Txt>
        <Button
          variant={isCurrent ? 'secondary' : 'accent'}
          label={isCurrent ? androidSourceSelected : androidSourceChoose}
          disabled={isCurrent || disabled}
          onPress={onChoose}
        />
      </Stack>
    </Card>
  );
}

function PhoneLimits() {
  const { androidHistoryLimits, androidRecorderLimits } = he.health;
  return [androidRecorderLimits, androidHistoryLimits].map((limits) => (
    <Txt key={limits} variant="caption" tone="muted">
      {limits}
    </Txt>
  ));
}
