import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/ui';

type SaveInReachProps = { label: string; onPress: () => void };

/**
 * The bar with the button comes after the whole page: whoever goes on by ear or by keyboard finds it
 * here, where nobody else sees it.
 */
export function SaveInReach({ label, onPress }: SaveInReachProps) {
  const [isFocused, setFocused] = useState(false);
  return (
    <View style={isFocused ? undefined : styles.unseen}>
      <Button
        label={label}
        onPress={onPress}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </View>
  );
}

// A screen reader passes over what is wholly transparent.
const styles = StyleSheet.create({
  unseen: { height: 1, marginBottom: -1, opacity: 0.01, overflow: 'hidden' },
});
