export { AccountEditButton } from './AccountEditButton'
