import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Row } from '../layout';
import { acknowledgePress, pressed } from '../press';
import { Pressable, type PressableProps } from '../pressable';
import { Txt } from '../text';
import { hitTarget, space } from '../theme';

type DisclosureProps = PropsWithChildren<{
  title: string;
  leading?: ReactNode;
  trailing?: ReactNode;
  /** Its line. */
  ref?: PressableProps['ref'];
}>;

/** A line that opens what stands under it, for whoever wants to know more. */
export function Disclosure({ title, leading, trailing, children, ref }: DisclosureProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <View>
      <Pressable
        ref={ref}
        role="button"
        aria-expanded={isOpen}
        onPressIn={acknowledgePress}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [styles.line, state.pressed && pressed]}
      >
        {leading}
        <Row wrap justify="space-between" style={styles.texts}>
          <Txt weight="bold" style={styles.title}>
            {title}
          </Txt>
          {trailing}
        </Row>
        <Txt aria-hidden tone="muted">
          {isOpen ? '\u2212' : '+'}
        </Txt>
      </Pressable>
      {isOpen ? <View style={styles.body}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: hitTarget,
    paddingVertical: space.xs,
  },
  texts: { flex: 1, minWidth: 0 },
  title: { flexShrink: 1 },
  body: { gap: space.md, paddingBottom: space.md },
});
