import { getDefaultConfig } from 'expo/metro-config';
import { forwardTo } from './tools/forward.js';

const config = getDefaultConfig(import.meta.dirname);

// The browser's database is SQLite compiled to WebAssembly.
config.resolver.assetExts.push('wasm');

// With live reload the page comes from Metro, and our server answers behind the same origin.
const serverPort = Number(process.env.OVRA_SERVER_PORT);
if (serverPort) config.server.enhanceMiddleware = (metro) => forwardTo(serverPort, metro);

export default config;
