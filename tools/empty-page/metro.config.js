import { fileURLToPath } from 'node:url';
import { getDefaultConfig } from 'expo/metro-config';

const config = getDefaultConfig(import.meta.dirname);
config.watchFolders = [fileURLToPath(new URL('../../node_modules', import.meta.url))];

export default config;
