// Door of the definitions that the client shares with its servers.
export * from './constants';
export * from './enum';
