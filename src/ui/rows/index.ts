export * from './list-row';
export * from './segmented';
export * from './toggle-row';
