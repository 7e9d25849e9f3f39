import {
  type ComponentRef,
  type PropsWithChildren,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { rtlScrollOffset } from '@/platform/rtl-scroll';

type ScrollingRowProps = PropsWithChildren<{
  /**
   * The place that is shown in the middle, from 0, where the row begins, to 1. Whoever moves the row
   * is left alone until this changes.
   */
  middle: number;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}>;

/** A row wider than the screen that opens where there is something to see. */
export function ScrollingRow({ middle, ...rest }: ScrollingRowProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const size = useRef({ content: 0, view: 0 });

  const measured = (change: Partial<typeof size.current>) => {
    size.current = { ...size.current, ...change };
    const { content, view } = size.current;
    if (view === 0 || content <= view) return;
    const distance = Math.min(content - view, Math.max(0, middle * content - view / 2));
    row.current?.scrollTo({ x: rtlScrollOffset(distance, size.current), animated: false });
  };
  const show = useEffectEvent(() => measured({}));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another place is to be seen
  useEffect(() => show(), [middle]);
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      onLayout={(event) => measured({ view: event.nativeEvent.layout.width })}
      onContentSizeChange={(content) => measured({ content })}
      {...rest}
    />
  );
}
