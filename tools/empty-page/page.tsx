import { registerRootComponent } from 'expo';
import { useReducer } from 'react';
import { Pressable, Text } from 'react-native';

/** The smallest possible application: measures what the framework alone costs. */
function EmptyPage() {
  const [presses, press] = useReducer((count: number) => count + 1, 0);
  return (
    <Pressable accessibilityRole="button" onPress={press}>
      <Text>{`ריק ${presses}`}</Text>
    </Pressable>
  );
}

registerRootComponent(EmptyPage);
