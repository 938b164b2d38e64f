export { useTokenDetailActions, useWatchListV2Actions } from './actions'
export * from './atoms'
export * from './providers'
