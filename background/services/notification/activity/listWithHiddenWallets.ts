import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Each wallet with its hidden ones right behind it. */
export const listWithHiddenWallets = (wallets: RefilledWallet[]): RefilledWallet[] =>
  wallets.flatMap((wallet) => [wallet, ...(wallet.hiddenWallets ?? [])])
