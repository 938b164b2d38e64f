export { useTokenListActions } from './actions'
export * from './atoms'
export type { NetworkTokens } from './buildTokenLists'
export * from './providers'
