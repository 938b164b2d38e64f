export * from './actions'
export * from './atoms'
