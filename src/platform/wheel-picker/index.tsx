/*
 * Shows three rows of a scrolling list, the middle one being chosen. Turning the wheel calls
 * `onPass` for new middle rows and `onSettle` once it rests, while a change of `row` from outside
 * scrolls the list. Both directions share `middleRow` and `isDragged`, which keep them from
 * answering each other.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import { noteInput } from '../inputs';
import { rowAt, type WheelPickerComponent } from './types';

type Scrolled = NativeSyntheticEvent<NativeScrollEvent>;

export const WheelPicker: WheelPickerComponent = (props) => {
  // One row of padding puts row n in the middle at the offset n × `rowHeight`: with rows of 40,
  // row 5 begins at 40 + 200, and an offset of 200 leaves it 40 from the top.
  const { rowHeight, row, animated, onPass, onSettle, children } = props;
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const middleRow = useRef(row);
  const isDragged = useRef(false);
  // Fixed, since Android scrolls there whenever it changes, also while the wheel is turned.
  const [firstOffset] = useState({ x: 0, y: row * rowHeight });

  useEffect(() => {
    // When the parent hands back a row it got from `onPass`, the distance is 0 and the list is
    // left alone.
    const distance = Math.abs(row - middleRow.current);
    if (isDragged.current || distance === 0) return;
    middleRow.current = row;
    // A press on a neighbouring row glides there; any other change is a new value, and jumps.
    list.current?.scrollTo({ y: row * rowHeight, animated: animated && distance === 1 });
  }, [row, rowHeight, animated]);

  const scroll = ({ nativeEvent }: Scrolled) => {
    const passing = rowAt(nativeEvent.contentOffset.y, props);
    // Scrolling by the effect raises this event too, and must not be reported as the user's
    // choice.
    if (!isDragged.current || passing === middleRow.current) return;
    middleRow.current = passing;
    onPass(passing);
    noteInput();
  };
  const settle = (event: Scrolled) => {
    // A glide started by the effect may also end here, without anything to settle.
    if (!isDragged.current) return;
    // Passes on the final row while `isDragged` still holds, so `onPass` comes before `onSettle`.
    scroll(event);
    isDragged.current = false;
    onSettle();
  };
  return (
    <ScrollView
      ref={list}
      style={{ height: 3 * rowHeight }}
      contentContainerStyle={{ paddingVertical: rowHeight }}
      contentOffset={firstOffset}
      snapToInterval={rowHeight}
      decelerationRate="fast"
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScrollBeginDrag={() => {
        isDragged.current = true;
      }}
      onScroll={scroll}
      onScrollEndDrag={(event) => {
        // With momentum left, `onMomentumScrollEnd` follows.
        if (!event.nativeEvent.velocity?.y) settle(event);
      }}
      onMomentumScrollEnd={settle}
    >
      {children}
    </ScrollView>
  );
};
