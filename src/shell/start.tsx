import '@expo/metro-runtime';
import './tasks';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

/** With initial metrics, the router renders at once instead of after a first, empty layout. */
function MeasuredApp() {
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <App />
    </SafeAreaProvider>
  );
}

renderRootComponent(MeasuredApp);
