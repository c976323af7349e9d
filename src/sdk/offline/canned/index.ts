export * from './downloadManager';
export * from './productDialogs';
