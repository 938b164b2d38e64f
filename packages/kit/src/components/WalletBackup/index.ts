export { showWalletBackupDialog } from './showWalletBackupDialog'
export { WalletBackupActions } from './WalletBackupActions'
export { WalletBackupAlert } from './WalletBackupAlert'
export { WalletBackupPreCheckContainer } from './WalletBackupPreCheckContainer'
