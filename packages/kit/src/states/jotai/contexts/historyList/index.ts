export { useHistoryListActions } from './actions'
export * from './atoms'
