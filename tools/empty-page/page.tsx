import { registerRootComponent } from 'expo';
import { useReducer } from 'react';
import { Pressable, Text } from 'react-native';

/** What the framework alone takes: a line of text, and a press that changes it. */
function EmptyPage() {
  const [presses, press] = useReducer((count: number) => count + 1, 0);
  return (
    <Pressable accessibilityRole="button" onPress={press}>
      <Text>{`ריק ${presses}`}</Text>
    </Pressable>
  );
}

registerRootComponent(EmptyPage);
