export * as cannedResponseIndex from './canned';
export * from './delegateIndex';
export * as offlineDelegateIndex from './delegateIndex';
