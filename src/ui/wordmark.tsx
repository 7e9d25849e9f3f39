/*
 * Draws the logo in the theme's text colour, so that it follows the colour scheme, and gives it
 * the brand's name for screen readers.
 */
import { Image } from 'react-native';
import { brand } from '@/i18n/he/brand';
import wordmark from '../../assets/brand/ovra-logo-wordmark.png';
import { useTheme } from './theme';

export function Wordmark({ width, height }: { width: number; height: number }) {
  const { colors } = useTheme();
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
