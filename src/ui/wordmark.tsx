import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { brand } from '@/i18n/he/brand';
import wordmark from '../../assets/brand/ovra-logo-wordmark.png';
import { useTheme } from './theme';

type WordmarkProps = {
  width: number;
  height: number;
  color?: string;
  style?: StyleProp<ImageStyle>;
};

export function Wordmark({ width, height, color, style }: WordmarkProps) {
  const { colors } = useTheme();
  return (
    <Image
      accessible
      role="img"
      aria-label={brand.name}
      source={wordmark}
      resizeMode="contain"
      tintColor={color ?? colors.text}
      style={[{ width, height }, style]}
    />
  );
}
