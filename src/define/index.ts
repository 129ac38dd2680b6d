// All definitions that the client shares with the servers.
export * from './constants';
export * from './enum';
