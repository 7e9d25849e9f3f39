import type { ComponentProps } from 'react';
import { instructor, instructress } from '@/figure/body/appearance';
import { FigureAnimation } from '@/figure/figure-animation';
import { useStudioAppearance } from '../../use-studio-appearance';

/** A movement, shown by whom the person likes to see. */
export function StepFigure(props: Omit<ComponentProps<typeof FigureAnimation>, 'person'>) {
  const isWoman = useStudioAppearance() === 'female';
  return <FigureAnimation {...props} person={isWoman ? instructress : instructor} />;
}
