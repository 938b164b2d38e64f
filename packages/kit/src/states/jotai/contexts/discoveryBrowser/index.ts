export * from './atoms'
export * from './providers'
