import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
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
import type { StepSource } from '../sources/step-sources';

export function SourceChoice() {
  const { chosenStepSource, stepSources, selectAndroidStepSource } = useApp();
  const { health } = he;
  const choosing = useAction(selectAndroidStepSource);
  return (
    <View>
      <SectionHeader title={health.androidSourceTitle} subtitle={health.androidSourceBody} />
      <Stack>
        <AdaptiveGrid minItemWidth={280} gap={space.md}>
          {stepSources.map((source) => (
            <SourceCard
              key={source.id}
              texts={source.texts}
              isCurrent={source.id === chosenStepSource.id}
              disabled={choosing.running !== null}
              onChoose={() => void choosing.run(source.id)}
            />
          ))}
        </AdaptiveGrid>
        {choosing.failure ? <Banner tone="warning" title={health.androidSourceFailed} /> : null}
        {chosenStepSource.texts.limits.map((limit) => (
          <Txt key={limit} variant="caption" tone="muted">
            {limit}
          </Txt>
        ))}
      </Stack>
    </View>
  );
}

type SourceCardProps = Pick<StepSource, 'texts'> & {
  isCurrent: boolean;
  disabled: boolean;
  onChoose: () => void;
};

function SourceCard({ texts, isCurrent, disabled, onChoose }: SourceCardProps) {
  const { androidSourceChoose, androidSourceSelected } = he.health;
  return (
    <Card style={{ flexGrow: 1 }}>
      <Stack style={{ flexGrow: 1 }}>
        <Row gap={space.md}>
          <StepsIcon />
          <Txt weight="bold" style={{ flex: 1 }}>
            {texts.choice}
          </Txt>
        </Row>
        <Txt variant="bodySm" tone="muted" style={{ flexGrow: 1 }}>
          {texts.choiceBody}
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
