import { View } from 'react-native';
import { he } from '@/i18n/he';
import { PageIntro, radius, space, Txt, useTheme } from '@/ui';
import { StudioCover } from '@/workouts/studio-cover';
import { useTwoColumns } from './use-two-columns';

export function BrandHeader() {
  const { colors } = useTheme();
  const { auth, brand, refresh } = he;
  const height = useTwoColumns() ? 310 : 148;
  return (
    <View>
      <Txt variant="h2" weight="black" accessibilityRole="text" style={{ color: colors.action }}>
        {brand.name}
      </Txt>
      <PageIntro title={auth.title} subtitle={refresh.loginBody} eyebrow={refresh.loginTag} />
      <StudioCover style={{ height, borderRadius: radius.lg, marginBottom: space.xxl }} />
    </View>
  );
}
