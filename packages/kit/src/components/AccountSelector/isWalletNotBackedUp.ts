import { WALLET_TYPE_HD } from '@shared/constants/walletTypes'
import type { DBWallet } from '@shared/types/dbWallet'

/** Only wallets with a recovery phrase need a backup. */
export const isWalletNotBackedUp = (wallet: Pick<DBWallet, 'type' | 'backuped'> | undefined): boolean =>
  wallet?.type === WALLET_TYPE_HD && !wallet.backuped
