/*
 * Frames a screen and carries out the scroll requests of its contents. Contents reach `showBar`
 * and the scroll functions through the context. The bar they set is state here, so it renders
 * below the scrolling part, while the scroll functions measure the mounted elements through refs
 * at the time of the call. Without `scroll` there is no scroll view, its ref stays null, and
 * scroll requests do nothing.
 */
import { type ComponentRef, type ReactNode, useMemo, useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BottomBar } from './bottom-bar';
import { ScreenScrollContext } from './screen-scroll';
import { space, useTheme } from './theme';

const MAX_WIDTHS = { default: 1040, brand: 520 };

const TOP_PADDING = space.sm;

type ScreenProps = {
  children: ReactNode;
  scroll?: boolean;
  variant?: keyof typeof MAX_WIDTHS;
  padded?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  /** Padding below the content, for a bar that floats over it. */
  bottomInset?: number;
  testID?: string;
  maxWidth?: number;
};

/** The frame of a screen: background, safe areas, scrolling, and the bar of `ScreenBar`. */
export function Screen({
  children,
  scroll = true,
  variant = 'default',
  padded = true,
  contentStyle,
  bottomInset = 0,
  testID,
  maxWidth = MAX_WIDTHS[variant],
}: ScreenProps) {
  const { colors, reduceMotion } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const [bar, showBar] = useState<ReactNode>(null);
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  // The pending frame of the second, unanimated move. Each new move cancels it, or it would pull
  // the screen back to the earlier target.
  const repeatedMove = useRef(0);
  // Memoized, so that setting the bar does not re-render the component that sets it.
  const scrolling = useMemo(() => {
    // The content's top edge in the window. It rises as the screen scrolls, so positions measured
    // against it do not depend on the current offset.
    const start = () => content.current?.getBoundingClientRect().top ?? 0;
    const moveTo = (y: number, animated: boolean) => {
      const move = () => scroller.current?.scrollTo({ y, animated });
      cancelAnimationFrame(repeatedMove.current);
      move();
      // Android moves before it lays out what was just rendered, and stops at the old end.
      if (!animated) repeatedMove.current = requestAnimationFrame(move);
    };
    return {
      showBar,
      scrollTo(part: ComponentRef<typeof View>) {
        // A part at 500 with the content's top at -200 gives 700. The target leaves out the top
        // padding, so the part stops that far below the edge.
        moveTo(part.getBoundingClientRect().top - start(), !reduceMotion);
      },
      scrollBy(distance: number) {
        const edge = scroller.current?.getBoundingClientRect().top ?? 0;
        // The first three terms give the current offset: with the edge at 50, the content's top is
        // at 50 plus the padding before scrolling and 300 less after scrolling by 300, which
        // leaves 300. A distance of 40 then moves to 340.
        moveTo(edge + TOP_PADDING - start() + distance, false);
      },
      reveal(part: ComponentRef<typeof View>) {
        const edge = scroller.current?.getBoundingClientRect();
        if (!edge) return;
        // How far the part, with a margin below it, reaches past the lower edge. Zero or less
        // means it is already in view, and nothing moves.
        const hidden = part.getBoundingClientRect().bottom + space.lg - edge.bottom;
        if (hidden > 0) moveTo(edge.top + TOP_PADDING - start() + hidden, !reduceMotion);
      },
    };
  }, [reduceMotion]);

  // Without a bar, the padding takes the larger of the two insets, not their sum: 80 and 34 add
  // 80. With a bar, only `bottomInset` is added.
  const column = (
    <View
      ref={content}
      style={[
        styles.column,
        {
          maxWidth,
          paddingHorizontal: padded ? space.lg : 0,
          paddingBottom: space.xxl + (bar ? bottomInset : Math.max(bottomInset, bottom)),
        },
        contentStyle,
      ]}
    >
      {children}
    </View>
  );

  return (
    // Keeps the focused field and the bar above the keyboard.
    <KeyboardAvoidingView
      behavior="padding"
      testID={scroll ? undefined : testID}
      style={[
        styles.fill,
        {
          paddingTop: top,
          backgroundColor: variant === 'brand' ? colors.brandSurface : colors.bg,
        },
      ]}
    >
      <ScreenScrollContext value={scrolling}>
        {scroll ? (
          <ScrollView
            ref={scroller}
            testID={testID}
            style={styles.fill}
            contentContainerStyle={styles.scrolled}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          >
            {column}
          </ScrollView>
        ) : (
          column
        )}
      </ScreenScrollContext>
      {bar ? <BottomBar maxWidth={maxWidth}>{bar}</BottomBar> : null}
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  scrolled: { flexGrow: 1, paddingTop: TOP_PADDING },
  column: { width: '100%', alignSelf: 'center' },
});
