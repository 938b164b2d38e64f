import { accountHelpers } from '@shared/accounts/accountHelpers'

/** The other wallets have their secrets elsewhere, or none. */
export const isWalletUnderPassword = ({ walletId }: { walletId: string }): boolean =>
  accountHelpers.isHdWallet({ walletId }) || accountHelpers.isImportedWallet({ walletId })
