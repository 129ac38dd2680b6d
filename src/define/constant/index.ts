// Door of the client's own definitions.
export * from './clientEnum';
