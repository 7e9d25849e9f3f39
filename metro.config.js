import { getDefaultConfig } from 'expo/metro-config';
import { forwardTo } from './tools/forward.js';

const config = getDefaultConfig(import.meta.dirname);

// The browser's database is SQLite compiled to WebAssembly.
config.resolver.assetExts.push('wasm');

// Unused parts of Zod: messages in fifty languages, a compiler and a reader of JSON Schema.
const UNUSED_OF_ZOD = /^\.\.?\/(locales\/index|compile|from-json-schema)\.js$/;
config.resolver.resolveRequest = (context, name, platform) =>
  UNUSED_OF_ZOD.test(name) && context.originModulePath.includes('/zod/')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

// A screen's code runs when the screen is first drawn, and not at every start.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// With live reload the page comes from Metro, and our server answers behind the same origin.
const serverPort = Number(process.env.OVRA_SERVER_PORT);
if (serverPort) config.server.enhanceMiddleware = (metro) => forwardTo(serverPort, metro);

export default config;
