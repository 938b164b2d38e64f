/*
 * Builds a background with a password set, whose vault factory makes test vaults and whose
 * password prompt is answered at once. The database and the mocked prompt share one encoded
 * `password`, so what the prompt gives fits what was stored. The account services work on the real
 * test database, and only vaults and prompt are replaced.
 */
import { vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync } from '@secret/index'
import { KeyringWatchingBase } from '@chains/base/keyrings/KeyringWatchingBase'
import { createVaultBackground, HdKeyring, ImportedKeyring, TestVault } from '@chains/testing/testVault'
import type { PrepareWatchingAccountsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { appEventBus } from '@shared/eventBus/appEventBus'

export const password = await encodeSensitiveTextAsync({ text: 'a first password' })

/** Well known from test chains. */
export const evmKey = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'
export const evmAddress = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'

class WatchingKeyring extends KeyringWatchingBase {
  override prepareAccounts(params: PrepareWatchingAccountsParams) {
    return this.basePrepareSimpleWatchingAccounts(params)
  }
}

/**
 * Accounts of a phrase, an imported key or a watched address get a keyring here; the other kinds
 * are listed as undefined.
 */
class AccountTestVault extends TestVault {
  override readonly keyringMap = {
    hd: HdKeyring,
    imported: ImportedKeyring,
    watching: WatchingKeyring,
    hw: undefined,
    qr: undefined,
    external: undefined,
  }
}

/** A background with a password, whose vaults are those of the small test chain. Mocks are the caller's to restore. */
export async function createAccountTestSet(stores = createTestBackground()) {
  const { backgroundApi, backgroundApiProxy } = stores
  const { localDb, serviceAccount, serviceNetwork, servicePassword } = backgroundApi
  await localDb.setPassword({ password })
  const services = createVaultBackground({ localDb, serviceAccount, serviceNetwork })
  vi.spyOn(vaultFactory, 'getVaultWithoutCache').mockImplementation(async (options) => {
    const vault = new AccountTestVault({ ...options, backgroundApi: services })
    // A chain-only vault belongs to no account, so it goes without a keyring.
    if (!options.isChainOnly) vault.addKeyring()
    return vault
  })
  // Forgets the vaults of other tests.
  vaultFactory.setBackgroundApi(services)
  const prompt = vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // No replacement is given, so events are recorded and still reach their listeners.
  const emit = vi.spyOn(appEventBus, 'emit')
  // This `serviceAccount` is the proxy's; the direct one stays reachable through `backgroundApi`.
  return { backgroundApi, localDb, prompt, emit, serviceAccount: backgroundApiProxy.serviceAccount }
}
