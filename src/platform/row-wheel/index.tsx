/*
 * Shows a wheel of rows on a ScrollView that snaps to whole rows. Dragging sets `isTurned`,
 * scrolling then reports the rows that pass, and coming to rest reports the final one. A changed
 * `row` scrolls the list only while nobody turns it.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import { type RowWheelControl, rowAt } from './types';

type Scrolled = NativeSyntheticEvent<NativeScrollEvent>;

export const RowWheel: RowWheelControl = (props) => {
  const { rowHeight, row, glides, onPass, onSettle, children } = props;
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  // The row last reported or scrolled to. When the parent hands a settled row back as `row`, the
  // distance is 0 and the list stays put.
  const middle = useRef(row);
  const isTurned = useRef(false);

  useEffect(() => {
    const distance = Math.abs(row - middle.current);
    if (isTurned.current || distance === 0) return;
    middle.current = row;
    // A neighbour was pressed; anything further away is another time altogether.
    list.current?.scrollTo({ y: row * rowHeight, animated: glides && distance === 1 });
  }, [row, rowHeight, glides]);

  const pass = ({ nativeEvent }: Scrolled) => {
    const passing = rowAt(nativeEvent.contentOffset.y, props);
    // Scrolling that the effect started is not reported, nor is a row twice. With rows of 40,
    // offsets 85 and 95 both round to row 2.
    if (!isTurned.current || passing === middle.current) return;
    middle.current = passing;
    onPass(passing);
  };
  const settle = ({ nativeEvent }: Scrolled) => {
    if (!isTurned.current) return;
    // A turn can end with the drag or with the momentum; clearing this lets it settle only once.
    isTurned.current = false;
    middle.current = rowAt(nativeEvent.contentOffset.y, props);
    onSettle(middle.current);
  };
  return (
    <ScrollView
      ref={list}
      style={{ height: 3 * rowHeight }}
      contentContainerStyle={{ paddingVertical: rowHeight }}
      contentOffset={{ x: 0, y: row * rowHeight }}
      snapToInterval={rowHeight}
      decelerationRate="fast"
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScrollBeginDrag={() => {
        isTurned.current = true;
      }}
      onScroll={pass}
      onScrollEndDrag={(event) => {
        // With some speed left it turns on, and settles later.
        if (!event.nativeEvent.velocity?.y) settle(event);
      }}
      onMomentumScrollEnd={settle}
    >
      {children}
    </ScrollView>
  );
};
