import { type ReactNode, useState } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { PictureFrame } from './picture-frame';

type ExercisePhotographProps = {
  source: ImageSourcePropType;
  /** Shown while the photograph loads, and if it can't be loaded. */
  fallback: ReactNode;
  size: number;
  testID: string;
  accessibilityLabel?: string;
  onError?: () => void;
};

/** A photograph of a step. Its state belongs to one source, so it needs a `key` per photograph. */
export function ExercisePhotograph(props: ExercisePhotographProps) {
  const { source, fallback, size, testID, accessibilityLabel, onError } = props;
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const isLoaded = state === 'loaded';
  return (
    <PictureFrame size={size}>
      {isLoaded ? null : fallback}
      {state === 'failed' ? null : (
        <View
          accessible={isLoaded && Boolean(accessibilityLabel)}
          role="img"
          aria-label={accessibilityLabel}
          aria-hidden={!isLoaded || !accessibilityLabel}
          testID={testID}
          style={[StyleSheet.absoluteFill, { opacity: isLoaded ? 1 : 0 }]}
        >
          <Image
            source={source}
            resizeMode="contain"
            onLoad={() => setState('loaded')}
            onError={() => {
              setState('failed');
              onError?.();
            }}
            style={{ width: size, height: size }}
          />
        </View>
      )}
    </PictureFrame>
  );
}
