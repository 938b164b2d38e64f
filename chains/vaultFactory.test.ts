import '@background/api/markBackground'
import { expect, it, onTestFinished, vi } from 'vitest'
import { EKelvraErrorClassNames, NotImplemented, VaultKeyringNotDefinedError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createVaultBackground, networkId, TestVault } from './testing/testVault'
import { createVault } from './createVault'
import { VaultFactory } from './vaultFactory'

it('keeps the vaults used last', async () => {
  const destroyed: string[] = []
  let isOffline = true
  const factory = new VaultFactory({
    vaultCreator: async (options) => {
      if (isOffline) throw new Error('offline')
      const vault = new TestVault(options)
      vault.destroy = async () => void destroyed.push(options.accountId || options.networkId)
      return vault
    },
  })
  const get = (accountId: string) => factory.getVault({ networkId, accountId })
  await expect(get('a')).rejects.toThrow('backgroundApi not set yet')
  factory.setBackgroundApi(createVaultBackground())
  await expect(get('a')).rejects.toThrow('offline')
  isOffline = false

  // The attempt that failed offline must not have stayed in the cache. Two calls at once share one
  // vault, and the order of the properties doesn't change the key.
  const [first, same] = await Promise.all([get('a'), factory.getVault({ accountId: 'a', networkId })])
  expect(same).toBe(first)
  // Three vaults fit. Using `a` again makes `b` the oldest, so `d` pushes out `b` and `a` stays.
  for (const accountId of ['b', 'c', 'a', 'd']) await get(accountId)
  expect(await get('a')).toBe(first)
  await factory.getChainOnlyVault({ networkId })
  await factory.getChainOnlyVault({ networkId: 'evm--56' })
  // The chain-only cache holds one vault, so the second network pushed out the first, which has no
  // account and is listed by its network.
  await vi.waitFor(() => expect(destroyed).toEqual(['b', networkId]))

  // Only the date is faked, so `first` reaches its maximum age without waiting.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + getTimeDurationMs({ minute: 15 }) })
  onTestFinished(() => void vi.useRealTimers())
  expect(await get('a')).not.toBe(first)
})

it('loads a chain’s vault with the keyring of the wallet', async () => {
  const options = { backgroundApi: createVaultBackground(), networkId: presetNetworksMap.zodoradaz.id }
  const signing = { password: '', unsignedTx: { encodedTx: {} } }
  const preparing = { address: 'AllNetworkMockAddress', createAtNetwork: options.networkId }
  // The wallet's part of the account id picks the keyring; each of these exists but refuses to
  // work.
  for (const kind of ['hd-1', 'hw-1', 'qr-1', 'imported', 'watching']) {
    const { keyring } = await createVault({ ...options, accountId: `${kind}--account` })
    await expect(keyring.signTransaction(signing)).rejects.toThrow(NotImplemented)
    await expect(keyring.prepareAccounts(preparing)).rejects.toThrow(NotImplemented)
  }
  await expect(createVault({ ...options, accountId: 'external--60--x' })).rejects.toThrow(
    VaultKeyringNotDefinedError,
  )
  // Creation succeeds without a keyring here; only reading it throws.
  const chainOnly = await createVault({ ...options, accountId: '', isChainOnly: true })
  expect(() => chainOnly.keyring).toThrow(VaultKeyringNotDefinedError)
  // Told to the user as a network that the wallet doesn't support.
  await expect(createVault({ ...options, networkId: 'none--1', accountId: 'a' })).rejects.toMatchObject({
    className: EKelvraErrorClassNames.KelvraErrorNotImplemented,
  })
})
