import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { space, useTheme } from './theme';

const WIDEST = { default: 1040, brand: 520 };

export type ScreenProps = {
  children: ReactNode;
  scroll?: boolean;
  variant?: 'default' | 'brand';
  padded?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
  /** More room below the content, for a bar that floats over it. */
  bottomInset?: number;
  testID?: string;
  maxWidth?: number;
};

export function Screen({
  children,
  scroll = true,
  variant = 'default',
  padded = true,
  contentStyle,
  bottomInset = 0,
  testID,
  maxWidth,
}: ScreenProps) {
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();

  const column = (
    <View
      style={[
        styles.column,
        {
          maxWidth: maxWidth ?? WIDEST[variant],
          paddingHorizontal: padded ? space.lg : 0,
          paddingBottom: space.xxl + bottomInset,
        },
        contentStyle,
      ]}
    >
      {children}
    </View>
  );

  return (
    <View
      testID={scroll ? undefined : testID}
      style={[
        styles.fill,
        {
          paddingTop: top,
          backgroundColor: variant === 'brand' ? colors.brandSurface : colors.bg,
        },
      ]}
    >
      {scroll ? (
        <ScrollView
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
    </View>
  );
}

/** For screens with fields: the one being filled in stays above the keyboard. */
export function KeyboardAwareScreen(props: ScreenProps) {
  return (
    <KeyboardAvoidingView behavior="height" style={styles.fill}>
      <Screen {...props} />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  scrolled: { flexGrow: 1, paddingTop: space.sm },
  column: { width: '100%', alignSelf: 'center' },
});
