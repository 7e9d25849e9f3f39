import { View } from 'react-native';
import { useApp } from '@/shell/use-app';
import { PageIntro, Txt, useTheme } from '@/ui';

export function BrandHeader() {
  const { colors } = useTheme();
  const { auth, brand, refresh } = useApp().strings;
  return (
    <View>
      <Txt variant="h2" weight="black" style={{ color: colors.action }}>
        {brand.name}
      </Txt>
      <PageIntro title={auth.title} subtitle={refresh.loginBody} eyebrow={refresh.loginTag} />
    </View>
  );
}
