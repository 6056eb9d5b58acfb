export * from './score';
export * from './game';
