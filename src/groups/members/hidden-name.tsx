import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Banner } from '@/ui';

/** Everybody sees their own name: without this, nobody would know that they are a stranger to others. */
export function HiddenName() {
  const { nameHidden, showName } = he.groups.sharing;
  const router = useRouter();
  return (
    <Banner
      title={nameHidden}
      actionLabel={showName}
      onAction={() => router.push('/settings/privacy')}
    />
  );
}
