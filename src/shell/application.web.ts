import './tasks';
import './start-address.web';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { followPhoneClock } from '@/platform/pretend-phone/clock';
import { Gallery } from '@/ui/gallery';

followPhoneClock();
// The gallery shows the component kit to the people who build screens with it.
renderRootComponent(window.location.pathname.startsWith('/gallery') ? Gallery : App);
