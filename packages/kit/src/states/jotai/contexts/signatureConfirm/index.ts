export { useSignatureConfirmActions } from './actions'
export * from './atoms'
