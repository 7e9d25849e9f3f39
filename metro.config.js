import { getDefaultConfig } from 'expo/metro-config';
import { forwardTo } from './tools/forward.js';

const config = getDefaultConfig(import.meta.dirname);

// The browser's database is SQLite compiled to WebAssembly.
config.resolver.assetExts.push('wasm');

// The validator brings its messages in fifty languages. Nobody here ever reads them.
config.resolver.resolveRequest = (context, name, platform) =>
  name === '../locales/index.js' && context.originModulePath.includes('/zod/')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

// A screen's code runs when the screen is first drawn, and not at every start.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// Written as escapes, every Hebrew letter takes three times the room.
config.transformer.minifierConfig.output = { ascii_only: false };

// With live reload the page comes from Metro, and our server answers behind the same origin.
const serverPort = Number(process.env.OVRA_SERVER_PORT);
if (serverPort) config.server.enhanceMiddleware = (metro) => forwardTo(serverPort, metro);

export default config;
