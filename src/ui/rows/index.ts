export * from './disclosure';
export * from './fact';
export * from './list-row';
export * from './period-choice';
export * from './segmented';
export * from './toggle';
export * from './toggle-row';
