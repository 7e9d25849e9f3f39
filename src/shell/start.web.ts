import './zod-settings.web';
import './tasks';
import './start-address.web';
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { followPhoneClock } from '@/platform/pretend-phone/clock';
import { WholeGallery } from './whole-gallery';

followPhoneClock();
const root = document.getElementById('root');
// The gallery shows the component kit to developers, without the application around it.
if (root && window.location.pathname.startsWith('/gallery')) {
  createRoot(root).render(createElement(WholeGallery));
} else {
  require('expo-router/entry');
}
