import { View } from 'react-native';
import { useApp } from '@/shell/use-app';
import { PageIntro, space, Txt, useTheme, WellnessArtwork } from '@/ui';

export function BrandHeader({ artworkSize = 260 }: { artworkSize?: number }) {
  const { colors } = useTheme();
  const { auth, brand, refresh } = useApp().strings;
  return (
    <View>
      <Txt variant="h2" weight="black" style={{ color: colors.action, marginBottom: space.lg }}>
        {brand.name}
      </Txt>
      <PageIntro title={auth.title} subtitle={refresh.loginBody} eyebrow={refresh.loginTag} />
      <View style={{ alignItems: 'center', marginBottom: space.xxxl }}>
        <WellnessArtwork size={artworkSize} />
      </View>
    </View>
  );
}
