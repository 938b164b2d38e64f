/** Each wallet with its hidden ones right behind it. */
export const listWithHiddenWallets = <Wallet extends { hiddenWallets?: Wallet[] }>(
  wallets: Wallet[],
): Wallet[] => wallets.flatMap((wallet) => [wallet, ...(wallet.hiddenWallets ?? [])])
