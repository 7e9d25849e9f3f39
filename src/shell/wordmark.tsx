import { Image } from 'react-native';
import { useTheme } from '@/ui';
import wordmark from '../../assets/brand/ovra-logo-wordmark.png';
import { useApp } from './use-app';

export function Wordmark({ width, height }: { width: number; height: number }) {
  const { colors } = useTheme();
  const { brand } = useApp().strings;
  return (
    <Image
      accessible
      role="img"
      aria-label={brand.name}
      source={wordmark}
      resizeMode="contain"
      tintColor={colors.text}
      style={{ width, height }}
    />
  );
}
