import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { buildSingletonWalletRecord } from './buildSingletonWalletRecord'

/** The wallets of single accounts, which are there from the beginning. */
export function txAddSingletonWallets({ tx }: { tx: LocalDbTransaction }): void {
  for (const walletId of [WALLET_TYPE_IMPORTED, WALLET_TYPE_WATCHING, WALLET_TYPE_EXTERNAL] as const) {
    tx.add({ store: 'Wallet', record: buildSingletonWalletRecord({ walletId }) })
  }
}
