import { beforeAll, expect, it, vi } from 'vitest'
import { createDeviceTestSet } from '@background/testing/createDeviceTestSet'
import { wellKnownPhrase } from '@background/testing/createWalletTestSet'
import { vaultSettingsByImpl } from '@chains/registry'
import { encodeSensitiveTextAsync } from '@secret/index'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { IMPL_ALLNETWORKS, IMPL_COSMOS, IMPL_DOT, IMPL_LIGHTNING } from '@shared/networks/chainImpls'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { ServiceCustomRpc } from '../../network/ServiceCustomRpc'

/** Each network writes its own addresses there. */
const withPrefixes = [IMPL_COSMOS, IMPL_DOT]
const networks = getPresetNetworks().filter(({ impl, isTestnet }, at, all) => {
  const { softwareAccountDisabled } = vaultSettingsByImpl.get(impl) ?? {}
  const isFirst = all.findIndex((network) => network.impl === impl) === at
  return (
    impl !== IMPL_ALLNETWORKS &&
    !softwareAccountDisabled &&
    !isTestnet &&
    (isFirst || withPrefixes.includes(impl)) &&
    // Its accounts are Bitcoin's, and a service has to know them.
    impl !== IMPL_LIGHTNING
  )
})

type TestSet = Awaited<ReturnType<typeof createDeviceTestSet>>
let app: TestSet['backgroundApi']
const walletIds: string[] = []
beforeAll(async () => {
  vi.spyOn(ServiceCustomRpc.prototype, 'fetchNetworkFromServer').mockResolvedValue([])
  const { backgroundApi, account } = await createDeviceTestSet({ networkId: presetNetworksMap.eth.id })
  app = backgroundApi
  const mnemonic = await encodeSensitiveTextAsync({ text: wellKnownPhrase })
  const { wallet } = await app.serviceAccount.createHDWallet({ mnemonic })
  walletIds.push(wallet.id, account.accountId.split('--')[0] ?? '')
})

it.each(networks.map(({ id, impl }) => [id, impl]))(
  'gives the accounts of a device that an HD wallet has of the same phrase: %s',
  async (networkId, impl) => {
    const { serviceAccount } = app
    const deriveTypes = Object.keys(vaultSettingsByImpl.get(impl)?.accountDeriveInfo ?? {})
    const list = async (walletId: string) => {
      const found: object[] = []
      for (const deriveType of deriveTypes) {
        const where = { walletId, networkId, deriveType, indexes: [0, 1] }
        for (const { id: accountId } of (await serviceAccount.addHDOrHWAccountsFn(where)).accounts) {
          const { path, address, xpub, xpubSegwit } = await serviceAccount.getAccount({
            accountId,
            networkId,
          })
          found.push({ deriveType, path, address, xpub, xpubSegwit })
        }
      }
      return found
    }
    const [ofPhrase, ofDevice] = await Promise.all(walletIds.map(list))
    expect(ofPhrase).toHaveLength(2 * deriveTypes.length)
    expect(ofDevice).toEqual(ofPhrase)
  },
)

it('adds accounts of Bitcoin and of others at once', async () => {
  const onNetworks = [presetNetworksMap.btc.id, presetNetworksMap.eth.id, presetNetworksMap.sol.id].map(
    (networkId) => ({ networkId, deriveType: 'default' }),
  )
  const { serviceBatchCreateAccount } = app
  const added = await serviceBatchCreateAccount.startBatchCreateAccountsFlowForAllNetwork({
    walletId: walletIds[1] ?? '',
    fromIndex: 2,
    toIndex: 2,
    customNetworks: onNetworks,
    saveToDb: true,
  })
  expect(added).toEqual({ addedAccounts: expect.arrayContaining(onNetworks), failedAccounts: [] })
})

it.each([
  ['eth', { address: '' }],
  ['near', { address: 'garbage' }],
  ['dot', { address: 'garbage' }],
  // Of this, too, an address could be written: nobody's.
  ['ton', { pub: '' }],
  ['cosmoshub', { pub: '02' }],
] as const)('adds no account on %s when a device answers with %j', async (name, part) => {
  const sdk = createDeviceSdk()
  const allNetworkGetAddress: typeof sdk.allNetworkGetAddress = async (...call) => {
    const answer = await sdk.allNetworkGetAddress(...call)
    if (answer.success) for (const { payload } of answer.payload) Object.assign(payload ?? {}, part)
    return answer
  }
  const { id: networkId } = presetNetworksMap[name]
  await expect(createDeviceTestSet({ networkId, answers: { allNetworkGetAddress } })).rejects.toThrow(
    'ResponseUnexpectTypeError',
  )
})
