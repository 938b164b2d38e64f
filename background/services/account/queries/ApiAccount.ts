/** An account as the server and the stores of this device know it, whatever wallets hold it. */
export type ApiAccount = { networkId: string; accountAddress: string; xpub?: string }
