import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import { Pressable, radius, useTheme } from '@/ui';

/** Printed pages are higher than wide. */
const PAGE_HEIGHT = Math.SQRT2;
/** At which the small print of a report can be read on a phone. */
const CLOSE = 2;

type DocumentPaneProps = {
  uri: string;
  /** Begins with the whole page, in all the room there is. */
  isWhole?: boolean;
};

/** The photographed page, to be moved about; a press shows it whole, or close again. */
export function DocumentPane({ uri, isWhole = false }: DocumentPaneProps) {
  const { documentPreview } = he.labs;
  const { colors, outline } = useTheme();
  const [width, setWidth] = useState(0);
  const [isClose, setClose] = useState(!isWhole);
  const shown = isClose ? width * CLOSE : width;
  return (
    <View
      style={[
        styles.pane,
        isWhole && styles.filling,
        { backgroundColor: colors.surfaceAlt, borderColor: outline },
      ]}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
    >
      <ScrollView>
        <ScrollView horizontal>
          <Pressable role="button" aria-label={documentPreview} onPress={() => setClose(!isClose)}>
            <StoredImage
              uri={uri}
              resizeMode="contain"
              style={{ width: shown, height: shown * PAGE_HEIGHT }}
            />
          </Pressable>
        </ScrollView>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  // Gives way to the keyboard, and the values do not.
  pane: {
    flexShrink: 1,
    flexBasis: 280,
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
  },
  filling: { flexGrow: 1 },
});
