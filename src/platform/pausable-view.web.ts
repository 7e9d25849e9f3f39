// The package has no `exports` entry that picks the browser's file, so it is named in full.
export { ActivityContents as PausableView } from 'expo-router/build/views/ActivityContents.web.js';
