import { StyleSheet, View } from 'react-native';
import { Row, radius, Stack, space, Txt, useTheme } from '@/ui';

export function NumberedSteps({ texts }: { texts: readonly string[] }) {
  const { colors, leading } = useTheme();
  const side = leading('caption') + space.sm;
  return (
    <Stack>
      {texts.map((text, index) => (
        <Row key={text} gap={space.md} align="flex-start">
          <View
            style={[
              styles.number,
              { width: side, height: side, backgroundColor: colors.actionAlt },
            ]}
          >
            <Txt variant="caption" weight="bold" style={{ color: colors.onActionAlt }}>
              {index + 1}
            </Txt>
          </View>
          <Txt variant="bodySm" style={styles.step}>
            {text}
          </Txt>
        </Row>
      ))}
    </Stack>
  );
}

const styles = StyleSheet.create({
  number: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
  },
  step: { flex: 1, minWidth: 0, paddingTop: 2 },
});
