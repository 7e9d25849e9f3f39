import { type ComponentRef, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { hitTarget, Pressable, pressed, space, TextField, useScrollTo, useTheme } from '@/ui';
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
  const place = useRef<ComponentRef<typeof View>>(null);
  // What is found stands below, where the keyboard would hide it.
  const scrollHere = useScrollTo(place);
  return (
    <View ref={place}>
      <TextField
        label={label}
        placeholder={placeholder}
        value={value}
        onChangeText={onChange}
        onFocus={scrollHere}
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
  // The whole placeholder is seen in large text too.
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
  // A finger that lands on the glyph lands in the field.
  start: { start: 0, pointerEvents: 'none' },
  end: { end: 0 },
});
