import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import type { ChainVault } from './base/types'

let backgroundApi: BackgroundApi | undefined

async function createVault({ networkId }: { networkId: string }): Promise<ChainVault> {
  if (!backgroundApi) throw new KelvraLocalError('backgroundApi not set yet')
  throw new NotImplemented(`No vault for the network ${networkId}`)
}

/** Hands out the vaults through which services work with a chain. */
export const vaultFactory = {
  setBackgroundApi(api: BackgroundApi): void {
    backgroundApi = api
  },
  /** For one account on one network. */
  getVault: ({ networkId }: { networkId: string; accountId: string }) => createVault({ networkId }),
  /** For what needs no account and no keys. */
  getChainOnlyVault: ({ networkId }: { networkId: string }) => createVault({ networkId }),
  /** For preparing accounts of a wallet, before they exist. */
  getWalletOnlyVault: ({ networkId }: { networkId: string; walletId: string }) => createVault({ networkId }),
}
