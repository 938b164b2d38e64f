export { useApprovalListActions } from './actions'
export * from './atoms'
export * from './providers'
