import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { PageIntro, radius, space, useTheme, Wordmark } from '@/ui';
import { StudioCover } from '@/workouts/studio-cover';
import { useIsWide } from './use-is-wide';

export function BrandHeader() {
  const { colors } = useTheme();
  const { auth, refresh } = he;
  const height = useIsWide() ? 310 : 148;
  return (
    <View>
      <Wordmark width={132} height={57} color={colors.action} style={styles.wordmark} />
      <PageIntro title={auth.title} subtitle={refresh.loginBody} eyebrow={refresh.loginTag} />
      <StudioCover style={{ height, borderRadius: radius.lg, marginBottom: space.xxl }} />
    </View>
  );
}

const styles = StyleSheet.create({ wordmark: { alignSelf: 'flex-start', marginBottom: space.sm } });
