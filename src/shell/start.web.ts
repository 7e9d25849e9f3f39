import '@expo/metro-runtime';
import './start-address.web';
import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { lazy } from 'react';
import { followPhoneClock } from '@/platform/pretend-phone/clock';

// The gallery shows the component kit to the people who build screens with it.
const Gallery = lazy(async () => ({ default: (await import('@/ui/gallery')).Gallery }));

followPhoneClock();
renderRootComponent(window.location.pathname.startsWith('/gallery') ? Gallery : App);
