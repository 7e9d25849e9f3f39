import {
  Component,
  type ComponentRef,
  createContext,
  createRef,
  type PropsWithChildren,
  type ReactNode,
  type RefObject,
  useContext,
  useLayoutEffect,
  useRef,
} from 'react';
import { View, type ViewStyle } from 'react-native';

/** What `Screen` offers to its contents. */
type ScreenScroll = {
  showBar(bar: ReactNode): void;
  scrollTo(part: ComponentRef<typeof View>): void;
  scrollBy(distance: number): void;
  /** Scrolls down until the whole element is visible above the lower edge or the keyboard. */
  reveal(part: ComponentRef<typeof View>): void;
};

export const ScreenScrollContext = createContext<ScreenScroll | null>(null);

/** Renders its children in the bar below the screen, from anywhere inside it. */
export function ScreenBar({ children }: PropsWithChildren) {
  const showBar = useContext(ScreenScrollContext)?.showBar;
  useLayoutEffect(() => {
    showBar?.(children);
    return () => showBar?.(null);
  }, [showBar, children]);
  return null;
}

/** Returns a function that scrolls an element to the top of the screen. */
export function useScrollTo(part: RefObject<ComponentRef<typeof View> | null>): () => void {
  const screen = useContext(ScreenScrollContext);
  return () => {
    if (part.current) screen?.scrollTo(part.current);
  };
}

/**
 * Scrolls its children into view when they appear, such as the result of a press near the lower
 * edge.
 */
export function ScrollIntoView({ children }: PropsWithChildren) {
  const reveal = useContext(ScreenScrollContext)?.reveal;
  const part = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (part.current) reveal?.(part.current);
  }, [reveal]);
  return <View ref={part}>{children}</View>;
}

/** Disables the browser's own scroll anchoring, which would add to this one. */
const withoutAnchoring = { overflowAnchor: 'none' } as ViewStyle;

type ScrollAnchorProps = PropsWithChildren<{
  /** Changes with the height of what is above the children: how many parts are shown, or the text size. */
  partsAbove: number;
}>;

/**
 * Keeps its children at the same place on the screen when parts above them come, go or grow. A class,
 * because only classes can measure before the change: a page that gets shorter scrolls by itself.
 */
export class ScrollAnchor extends Component<ScrollAnchorProps> {
  static override contextType = ScreenScrollContext;
  private part = createRef<ComponentRef<typeof View>>();

  private top = () => this.part.current?.getBoundingClientRect().top ?? 0;

  override getSnapshotBeforeUpdate({ partsAbove }: ScrollAnchorProps) {
    return partsAbove === this.props.partsAbove ? null : this.top();
  }

  override componentDidUpdate(_props: unknown, _state: unknown, topBefore: number | null) {
    const moved = topBefore === null ? 0 : this.top() - topBefore;
    if (moved !== 0) (this.context as ScreenScroll | null)?.scrollBy(moved);
  }

  override render() {
    return (
      <View ref={this.part} style={withoutAnchoring}>
        {this.props.children}
      </View>
    );
  }
}
