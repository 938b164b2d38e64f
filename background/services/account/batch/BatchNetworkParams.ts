/** Where accounts are made, and in which way they are derived. */
export type BatchNetworkParams = { walletId: string; networkId: string; deriveType: string }

export type BatchCustomNetwork = Omit<BatchNetworkParams, 'walletId'>
