export * from './atoms'
export type * from './preSwapState'
export * from './providers'
