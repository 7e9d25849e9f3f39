export * from './colors';
export * from './palettes';
export * from './theme-provider';
export * from './tokens';
