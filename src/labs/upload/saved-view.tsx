import { useRouter } from 'expo-router';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { Banner, Button, Screen, Stack, space } from '@/ui';

export function SavedView({ count, hasFile }: { count: number; hasFile: boolean }) {
  const { labs } = he;
  const router = useRouter();
  const document = hasFile ? labs.attachmentSaved : labs.manualOnlySaved;
  return (
    <Screen>
      <SubScreenHeader title={labs.detailsConfirmed} />
      <Stack gap={space.lg}>
        <Banner
          tone="success"
          title={labs.detailsConfirmed}
          body={`${document} ${counted(count, 'markers')}.`}
        />
        <Button label={labs.viewTrends} onPress={() => router.replace('/labs/trends')} />
      </Stack>
    </Screen>
  );
}
