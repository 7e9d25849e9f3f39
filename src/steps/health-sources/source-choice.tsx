import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { Banner, Chip, Row, SectionHeader, Stack } from '@/ui';

export function SourceChoice() {
  const { stepSource, stepSources, selectStepSource } = useApp();
  const { health } = he;
  const choosing = useAction(selectStepSource);
  return (
    <View>
      <SectionHeader title={health.androidSourceTitle} subtitle={health.androidSourceBody} />
      <Stack>
        <Row wrap>
          {stepSources.map(({ id, texts }) => (
            <Chip
              key={id}
              label={texts.choice}
              selected={id === stepSource.id}
              onPress={() => {
                if (id !== stepSource.id) void choosing.run(id);
              }}
            />
          ))}
        </Row>
        {choosing.failure ? <Banner tone="warning" title={health.androidSourceFailed} /> : null}
      </Stack>
    </View>
  );
}
