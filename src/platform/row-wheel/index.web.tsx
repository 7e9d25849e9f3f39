import { useEffect, useRef } from 'react';
import { type RowWheelControl, rowAt } from './types';

/** A browser does not tell everywhere when a list has come to rest. */
const REST_MS = 120;

function place(scroller: HTMLElement | null, top: number, glides: boolean) {
  if (!scroller) return;
  scroller.style.scrollBehavior = glides ? 'smooth' : 'auto';
  scroller.scrollTop = top;
}

export const RowWheel: RowWheelControl = (props) => {
  const { rowHeight, row, glides, onPass, onSettle, children } = props;
  const list = useRef<HTMLDivElement>(null);
  const middle = useRef<number | null>(null);
  const isTurned = useRef(false);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const distance = Math.abs(row - (middle.current ?? Number.NEGATIVE_INFINITY));
    if (isTurned.current || distance === 0) return;
    middle.current = row;
    // A neighbour was pressed; anything further away is another time altogether.
    place(list.current, row * rowHeight, glides && distance === 1);
  }, [row, rowHeight, glides]);

  useEffect(() => () => clearTimeout(resting.current), []);

  useEffect(() => {
    const scroller = list.current;
    const turn = (event: WheelEvent) => {
      isTurned.current = true;
      // One notch of a mouse is one row. A touchpad moves the list itself, in small steps.
      if (Math.abs(event.deltaY) < rowHeight) return;
      event.preventDefault();
      const next = (middle.current ?? 0) + Math.sign(event.deltaY);
      place(scroller, next * rowHeight, false);
    };
    // React's own listener could not keep the page from scrolling.
    scroller?.addEventListener('wheel', turn, { passive: false });
    return () => scroller?.removeEventListener('wheel', turn);
  }, [rowHeight]);

  const scroll = () => {
    const passing = rowAt(list.current?.scrollTop ?? 0, props);
    if (isTurned.current && passing !== middle.current) {
      middle.current = passing;
      onPass(passing);
    }
    clearTimeout(resting.current);
    resting.current = setTimeout(() => {
      if (!isTurned.current) return;
      isTurned.current = false;
      onSettle(middle.current ?? passing);
    }, REST_MS);
  };
  return (
    <div
      ref={list}
      tabIndex={-1}
      onScroll={scroll}
      onTouchStart={() => {
        isTurned.current = true;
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
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place
          <div key={index} style={{ height: rowHeight, scrollSnapAlign: 'start' }}>
            {child}
          </div>
        ))}
      </div>
    </div>
  );
};
