export * from './avatar';
export * from './badge';
export * from './banner';
export type { StateKind } from './state-glyph';
export * from './state-view';
export type { StatusTone } from './tones';
