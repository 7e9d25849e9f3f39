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
  /** The position to centre, from 0 (start) to 1 (end). Scrolls again only when it changes. */
  middle: number;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}>;

/** A horizontally scrolling row that opens at a given position. */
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
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls when `middle` changes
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
