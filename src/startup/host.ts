/** Moved: import from './hosts'. */
export * from './hosts';
