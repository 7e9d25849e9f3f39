export * from './bar-chart';
export * from './chart-frame';
export * from './labels';
export * from './layout';
export * from './line-chart';
export type { LinePoint } from './line-layout';
export * from './progress';
export * from './stat-tile';
