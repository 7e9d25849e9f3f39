import { getDefaultConfig } from 'expo/metro-config';

const config = getDefaultConfig(import.meta.dirname);

// The browser's database is SQLite compiled to WebAssembly.
config.resolver.assetExts.push('wasm');

// With live reload the page comes from Metro, and the server answers behind the same origin.
const apiPort = process.env.OVRA_API_PORT;
if (apiPort) {
  const { forwardTo } = await import('./tools/forward.js');
  config.server.enhanceMiddleware = (metro) => forwardTo(Number(apiPort), metro);
}

export default config;
