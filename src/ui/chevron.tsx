import { ltr } from '@/i18n/format';
import { Txt, type TxtProps } from './text';

type ChevronProps = Omit<TxtProps, 'children'> & {
  /** The end of a row is on the left. */
  towards?: 'end' | 'start';
};

/** Isolated, because text that runs from the right turns angle marks round. */
export function Chevron({ towards = 'end', ...rest }: ChevronProps) {
  return (
    <Txt aria-hidden tone="faint" accessibilityRole="text" {...rest}>
      {ltr(towards === 'end' ? '‹' : '›')}
    </Txt>
  );
}
