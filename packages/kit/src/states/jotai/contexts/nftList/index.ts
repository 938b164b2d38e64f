export * from './atoms'
