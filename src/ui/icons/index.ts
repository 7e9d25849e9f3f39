export * from './empty-movement-art';
export * from './habit-icons';
export * from './health-icons';
export * from './icon';
export * from './movement-icons';
export * from './section-icons';
