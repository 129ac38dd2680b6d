// All records that are sent between client and servers, by subject.
export * from './account';
export * from './activity';
export * from './battle';
export * from './card';
export * from './chat';
export * from './guild';
export * from './item';
export * from './mail';
export * from './model';
export * from './recharge';
export * from './role';
export * from './room';
export * from './task';
export * from './team';
export * from './trade';
