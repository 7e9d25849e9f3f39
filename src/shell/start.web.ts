import '@expo/metro-runtime';
import './zod-settings.web';
import './tasks';
import './start-address.web';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { followPhoneClock } from '@/platform/pretend-phone/clock';
import { WholeGallery } from './whole-gallery';

followPhoneClock();
// /gallery shows the component kit in place of the application.
renderRootComponent(window.location.pathname.startsWith('/gallery') ? WholeGallery : App);
