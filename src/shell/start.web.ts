import '@expo/metro-runtime';
import './zod-settings.web';
import './tasks';
import './start-address.web';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { followPhoneClock } from '@/platform/pretend-phone/clock';
import { WholeGallery } from './whole-gallery';

followPhoneClock();
// The gallery shows what there is to the people who build screens.
renderRootComponent(window.location.pathname.startsWith('/gallery') ? WholeGallery : App);
