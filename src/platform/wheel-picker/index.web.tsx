import { useEffect, useRef } from 'react';
import { rowAt, type WheelPickerComponent } from './types';

/** Not every browser has the event `scrollend`. */
const SETTLED_AFTER_MS = 120;

function scrollTo(scroller: HTMLElement | null, top: number, animated: boolean) {
  if (!scroller) return;
  scroller.style.scrollBehavior = animated ? 'smooth' : 'auto';
  scroller.scrollTop = top;
}

export const WheelPicker: WheelPickerComponent = (props) => {
  const { rowHeight, row, animated, onPass, onSettle, children } = props;
  const list = useRef<HTMLDivElement>(null);
  const middleRow = useRef<number | null>(null);
  const isDragged = useRef(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const distance = Math.abs(row - (middleRow.current ?? Number.NEGATIVE_INFINITY));
    if (isDragged.current || distance === 0) return;
    middleRow.current = row;
    // A press on a neighbouring row glides there; any other change is a new value, and jumps.
    scrollTo(list.current, row * rowHeight, animated && distance === 1);
  }, [row, rowHeight, animated]);

  useEffect(() => () => clearTimeout(settling.current), []);

  useEffect(() => {
    const scroller = list.current;
    const onWheel = (event: WheelEvent) => {
      isDragged.current = true;
      // One notch of a mouse wheel is one row. A touchpad scrolls in small steps, as usual.
      if (Math.abs(event.deltaY) < rowHeight) return;
      event.preventDefault();
      const next = (middleRow.current ?? 0) + Math.sign(event.deltaY);
      scrollTo(scroller, next * rowHeight, false);
    };
    // React's own wheel listeners are passive, and could not prevent the page from scrolling.
    scroller?.addEventListener('wheel', onWheel, { passive: false });
    return () => scroller?.removeEventListener('wheel', onWheel);
  }, [rowHeight]);

  const scroll = () => {
    const passing = rowAt(list.current?.scrollTop ?? 0, props);
    if (isDragged.current && passing !== middleRow.current) {
      middleRow.current = passing;
      onPass(passing);
    }
    clearTimeout(settling.current);
    settling.current = setTimeout(() => {
      if (!isDragged.current) return;
      isDragged.current = false;
      onSettle();
    }, SETTLED_AFTER_MS);
  };
  return (
    <div
      ref={list}
      tabIndex={-1}
      onScroll={scroll}
      onTouchStart={() => {
        isDragged.current = true;
      }}
      style={{
        height: 3 * rowHeight,
        overflowY: 'scroll',
        overscrollBehavior: 'contain',
        scrollSnapType: 'y mandatory',
        scrollPadding: `${rowHeight}px 0`,
        scrollbarWidth: 'none',
      }}
    >
      <div style={{ padding: `${rowHeight}px 0` }}>
        {children.map((child, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: rows have no identity but their index
          <div key={index} style={{ height: rowHeight, scrollSnapAlign: 'start' }}>
            {child}
          </div>
        ))}
      </div>
    </div>
  );
};
