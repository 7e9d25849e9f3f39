import { StyleSheet, View } from 'react-native';
import { hitTarget, Pressable, pressed, space, TextField, useTheme } from '@/ui';
import { CrossIcon, SearchIcon } from './icons';

type SearchFieldProps = {
  label: string;
  placeholder: string;
  clearLabel: string;
  value: string;
  onChange: (text: string) => void;
};

export function SearchField({ label, placeholder, clearLabel, value, onChange }: SearchFieldProps) {
  const { size } = useTheme();
  return (
    <View>
      <TextField
        label={label}
        placeholder={placeholder}
        value={value}
        onChangeText={onChange}
        returnKeyType="search"
        autoCorrect={false}
        style={[styles.field, { fontSize: size('body') }, value ? styles.clearable : null]}
      />
      <View aria-hidden style={[styles.glyph, styles.start]}>
        <SearchIcon />
      </View>
      {value ? (
        <Pressable
          role="button"
          aria-label={clearLabel}
          onPress={() => onChange('')}
          style={(state) => [styles.glyph, styles.end, state.pressed && pressed]}
        >
          <CrossIcon />
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the whole placeholder in large text.
  field: { paddingStart: hitTarget, paddingEnd: space.sm, writingDirection: 'rtl' },
  clearable: { paddingEnd: hitTarget },
  glyph: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Presses on the icon reach the field below it.
  start: { start: 0, pointerEvents: 'none' },
  end: { end: 0 },
});
