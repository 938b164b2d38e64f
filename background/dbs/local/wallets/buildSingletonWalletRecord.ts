/*
 * Builds the fixed starting record of a wallet that collects single accounts, with no accounts and
 * its counters at their first values.
 */
import {
  WALLET_TYPE_EXTERNAL,
  WALLET_TYPE_IMPORTED,
  WALLET_TYPE_WATCHING,
} from '@shared/constants/walletTypes'
import type { DBWallet, DBWalletType } from '@shared/types/dbWallet'

/**
 * These numbers serve as the order until another is saved, so the three stand as imported,
 * watching, external, behind wallets with lower numbers. A type without an entry gets no avatar
 * and number 0.
 */
const singletonWallets: Partial<Record<DBWalletType, { img: string; walletNo: number }>> = {
  [WALLET_TYPE_IMPORTED]: { img: 'othersImported', walletNo: 1_000_001 },
  [WALLET_TYPE_WATCHING]: { img: 'othersWatching', walletNo: 1_000_002 },
  [WALLET_TYPE_EXTERNAL]: { img: 'othersExternal', walletNo: 1_000_003 },
}

/** The wallet of all single accounts of one kind; its id is its type. */
export function buildSingletonWalletRecord({ walletId }: { walletId: DBWalletType }): DBWallet {
  const singleton = singletonWallets[walletId]
  return {
    id: walletId,
    name: walletId,
    type: walletId,
    avatar: singleton && JSON.stringify({ img: singleton.img }),
    walletNo: singleton?.walletNo ?? 0,
    backuped: true,
    accounts: [],
    nextIds: { hiddenWalletNum: 1, accountGlobalNum: 1, accountHdIndex: 0 },
    deprecated: false,
  }
}
