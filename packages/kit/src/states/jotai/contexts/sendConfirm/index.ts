export { useSendConfirmActions } from './actions'
export * from './atoms'
export * from './providers'
