import '@expo/metro-runtime';
import './tasks';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

/** By itself, the router draws nothing until the phone has measured an empty screen. */
function MeasuredApp() {
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <App />
    </SafeAreaProvider>
  );
}

renderRootComponent(MeasuredApp);
