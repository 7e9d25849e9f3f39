import { View } from 'react-native';
import { useApp } from '@/shell/use-app';
import { PageIntro, radius, space, Txt, useTheme } from '@/ui';
import { StudioCover } from '@/workouts/studio-cover';
import { useIsWide } from './use-is-wide';

export function BrandHeader() {
  const { colors } = useTheme();
  const { auth, brand, refresh } = useApp().strings;
  const height = useIsWide() ? 310 : 148;
  return (
    <View>
      <Txt variant="h2" weight="black" style={{ color: colors.action, marginBottom: space.lg }}>
        {brand.name}
      </Txt>
      <PageIntro title={auth.title} subtitle={refresh.loginBody} eyebrow={refresh.loginTag} />
      <StudioCover style={{ height, borderRadius: radius.lg, marginBottom: space.xxl }} />
    </View>
  );
}
