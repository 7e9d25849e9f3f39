import { ltr } from '@/i18n/format';
import { Txt, type TxtProps } from './text';

type ChevronProps = Omit<TxtProps, 'children'> & {
  /** The end of a row is at the left. */
  towards?: 'end' | 'start';
};

/** An angle mark, isolated because right-to-left text mirrors it. */
export function Chevron({ towards = 'end', ...rest }: ChevronProps) {
  return (
    <Txt aria-hidden tone="faint" accessibilityRole="text" {...rest}>
      {ltr(towards === 'end' ? '‹' : '›')}
    </Txt>
  );
}
