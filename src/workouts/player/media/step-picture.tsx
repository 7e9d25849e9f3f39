import { type PropsWithChildren, useState } from 'react';
import { Image, type ImageSourcePropType, View } from 'react-native';
import type { Motion } from '@/figure/motion';
import { he } from '@/i18n/he';
import { useInFront } from '@/platform/app-state/use-in-front';
import { FigureAnimation, hitTarget, Row, Stack, space, useTheme } from '@/ui';
import { EXERCISE_CLIPS } from '../../exercise-clips';
import { EXERCISE_POSTERS } from '../../exercise-posters';
import type { StudioAppearance } from '../../studio-appearance';
import { DemoClip } from './demo-clip';
import { ExercisePhotograph } from './exercise-photograph';
import type { MediaMode } from './media-choice';
import { PauseControl, PictureCaption } from './picture-caption';
import { PictureFrame } from './picture-frame';

type StepPictureProps = PropsWithChildren<{
  mediaKey: string;
  appearance: StudioAppearance;
  motion: Motion | null;
  /** Null if there is none, or if it couldn't be loaded. */
  photograph: ImageSourcePropType | null;
  onPhotographError: () => void;
  mode: MediaMode;
  paused: boolean;
  size: number;
  accessibilityLabel: string;
}>;

/** A step's picture with its caption and pause button. Needs the step as its `key`. */
export function StepPicture({ children, ...props }: StepPictureProps) {
  const { mediaKey, appearance, motion, photograph, onPhotographError, mode, size } = props;
  const { exerciseMedia, exercisePhotograph } = he;
  const { reduceMotion } = useTheme();
  const isInFront = useInFront();
  const [isPausedHere, setPausedHere] = useState(false);

  const paused = props.paused || isPausedHere || !isInFront || reduceMotion;
  const poster = EXERCISE_POSTERS[mediaKey];
  const clip = mode === 'video' && !reduceMotion ? EXERCISE_CLIPS[mediaKey] : undefined;
  const isStill =
    mode === 'photo' || reduceMotion || (mode === 'illustration' && poster !== undefined);
  const isPhotograph = mode === 'photo' && photograph !== null;
  const label = props.accessibilityLabel;
  const substitute = <Substitute {...{ poster, motion, size, paused, label }} />;

  function picture() {
    if (isPhotograph) {
      return (
        <ExercisePhotograph
          key={appearance}
          source={photograph}
          fallback={substitute}
          size={size}
          testID="exercise-realistic-photo"
          accessibilityLabel={`${exercisePhotograph.description}: ${label}`}
          onError={onPhotographError}
        />
      );
    }
    if (!clip) return substitute;
    return (
      <DemoClip
        source={clip}
        {...{ paused, size }}
        accessibilityLabel={label}
        fallback={substitute}
        poster={substitute}
      />
    );
  }

  function caption() {
    if (isPhotograph) return exercisePhotograph.caption;
    if (isStill) return exerciseMedia.still;
    return clip ? exerciseMedia.studioDemo : exerciseMedia.animatedDemo;
  }

  return (
    <Stack gap={space.xs}>
      <View style={{ alignSelf: 'center', marginBottom: space.sm }}>{picture()}</View>
      {children}
      <Row justify="space-between" style={{ minHeight: hitTarget }}>
        <PictureCaption
          text={caption()}
          isMoving={!paused && !isStill}
          isPhotograph={isPhotograph}
        />
        {isStill ? null : (
          <PauseControl isPaused={isPausedHere} disabled={props.paused} onChange={setPausedHere} />
        )}
      </Row>
    </Stack>
  );
}

type SubstituteProps = {
  poster: ImageSourcePropType | undefined;
  motion: Motion | null;
  size: number;
  paused: boolean;
  label: string;
};

/** The poster, or else the animated figure: shown for media that are missing, loading or broken. */
function Substitute({ poster, motion, size, paused, label }: SubstituteProps) {
  return (
    <PictureFrame size={size}>
      {poster ? (
        <Image
          accessible
          role="img"
          aria-label={label}
          source={poster}
          resizeMode="contain"
          testID="exercise-demo-poster"
          style={{ width: size, height: size }}
        />
      ) : motion ? (
        <FigureAnimation {...{ motion, size, paused }} accessibilityLabel={label} />
      ) : null}
    </PictureFrame>
  );
}
