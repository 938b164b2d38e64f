import { KelvraLocalError } from '@shared/errors'
import { ensureRunOnBackground } from '@shared/helpers/ensureRunOnBackground'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { VaultBackground, VaultOptions } from './base/types'
import type { VaultBase } from './base/VaultBase'
import { createVault } from './createVault'

type VaultCreator = (options: VaultOptions) => Promise<VaultBase>

/** Who still holds a vault that left the cache may go on using it. */
const vaultCacheOptions = {
  maxAge: getTimeDurationMs({ minute: 15 }),
  dispose: (vault: VaultBase) => vault.destroy(),
}

/** Hands out the vaults through which services work with a chain, and keeps the last ones for the calls that follow. */
export class VaultFactory {
  private readonly vaultCreator: VaultCreator
  private backgroundApi: VaultBackground | undefined

  /** For one account on one network. */
  readonly getVault = memoize(
    ({ networkId, accountId }: { networkId: string; accountId: string }) =>
      this.getVaultWithoutCache({ networkId, accountId }),
    {
      ...vaultCacheOptions,
      max: 3,
      key: ({ networkId, accountId }) => JSON.stringify([networkId, accountId]),
    },
  )

  /** For what needs no account and no keys. */
  readonly getChainOnlyVault = memoize(
    ({ networkId }: { networkId: string }) =>
      this.getVaultWithoutCache({ networkId, accountId: '', isChainOnly: true }),
    { ...vaultCacheOptions, max: 1, key: ({ networkId }) => networkId },
  )

  /** For preparing accounts of a wallet, before they exist. */
  readonly getWalletOnlyVault = memoize(
    ({ networkId, walletId }: { networkId: string; walletId: string }) =>
      this.getVaultWithoutCache({ networkId, walletId, accountId: '', isWalletOnly: true }),
    { ...vaultCacheOptions, max: 1, key: ({ networkId, walletId }) => JSON.stringify([networkId, walletId]) },
  )

  constructor({ vaultCreator }: { vaultCreator: VaultCreator }) {
    ensureRunOnBackground()
    this.vaultCreator = vaultCreator
  }

  /** Vaults made for another background would go on asking that one. */
  setBackgroundApi(backgroundApi: VaultBackground): void {
    this.backgroundApi = backgroundApi
    this.getVault.clear()
    this.getChainOnlyVault.clear()
    this.getWalletOnlyVault.clear()
  }

  async getVaultWithoutCache(options: Omit<VaultOptions, 'backgroundApi'>): Promise<VaultBase> {
    if (!this.backgroundApi) throw new KelvraLocalError('backgroundApi not set yet')
    return this.vaultCreator({ ...options, backgroundApi: this.backgroundApi })
  }
}

export const vaultFactory = new VaultFactory({ vaultCreator: createVault })
