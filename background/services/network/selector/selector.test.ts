/*
 * Tests two steps behind the network selector against the app's presets and vault settings: which
 * networks a wallet can hold, and which go first by value. Account ids and values are written out
 * by hand, so the expected sums and orders can be worked out from them.
 */
import { expect, it } from 'vitest'
import { vaultSettingsByImpl } from '@chains/registry'
import { EDeviceType } from '@shared/enums/deviceType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EFirmwareType } from '@shared/enums/firmwareType'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { buildDeriveInfoItems } from '../deriveTypes/buildDeriveInfoItems'
import { sortChainSelectorNetworksByValue } from './sortChainSelectorNetworksByValue'
import { splitNetworksByWallet } from './splitNetworksByWallet'

const { eth, bsc, btc, tbtc, ton, kaspa, polygon } = presetNetworksMap
const settingsOf = ({ impl }: { impl: string }): VaultSettings => {
  const settings = vaultSettingsByImpl.get(impl)
  // Fails the test at once with the chain's name where a network has no settings.
  if (!settings) throw new Error(impl)
  return settings
}

it('keeps from a wallet what its kind or its device can not hold', () => {
  const candidates = [eth, btc, tbtc, ton].map((network) => ({ network, vaultSetting: settingsOf(network) }))
  const split = (wallet: Omit<Parameters<typeof splitNetworksByWallet>[0], 'candidates'>) =>
    splitNetworksByWallet({ ...wallet, candidates }).compatible
  const firmwareType = EFirmwareType.Universal
  expect(split({})).toEqual([eth, btc, tbtc, ton])
  expect(split({ walletId: 'hd-1' })).toEqual([eth, btc, tbtc, ton])
  expect(split({ walletId: 'external' })).toEqual([eth])
  expect(split({ walletId: 'qr-1' })).toEqual([eth, btc, tbtc])
  // Without a device there are no device rules, so nothing is left out.
  expect(split({ walletId: 'hw-1' })).toEqual([eth, btc, tbtc, ton])
  expect(
    split({ walletId: 'hw-1', device: { deviceType: EDeviceType.Unknown, firmwareType } }),
  ).not.toContain(ton)
  const device = { deviceType: EDeviceType.Ulvo, firmwareType: EFirmwareType.BitcoinOnly }
  expect(split({ walletId: 'hw-1', device })).toEqual([btc])
})

it("puts the networks on which the wallet's shown accounts hold something first", async () => {
  const byId = new Map<string, ServerNetwork>([eth, bsc, ton, kaspa, polygon].map((item) => [item.id, item]))
  const sort = (accountNetworkValues: Record<string, string>) =>
    sortChainSelectorNetworksByValue({
      walletId: 'hd-1',
      chainSelectorNetworks: {
        mainnetItems: [eth, bsc, ton, kaspa, polygon],
        testnetItems: [],
        unavailableItems: [],
        frequentlyUsedItems: [polygon, eth],
      },
      accountNetworkValues,
      getFacts: async (networkId) => {
        const settings = settingsOf(byId.get(networkId) ?? eth)
        const items = buildDeriveInfoItems({ deriveInfoMap: settings.accountDeriveInfo })
        // Kaspa's global derive type isn't the default, which decides which of the two Kaspa
        // accounts below counts.
        return { items, globalDeriveType: networkId === kaspa.id ? 'kaspaOfficial' : undefined }
      },
    })
  const evmAccount = "hd-1--m/44'/60'/0'/0/0"
  const kaspaAccount = "hd-1--m/44'/111111'/0'/0/0"
  // Eth adds up two accounts: 2.5 + 0.1 = 2.6. The 900 on polygon belongs to hd-2 and is skipped.
  // The plain Kaspa account with 500 isn't of the global derive type, so 7 remains.
  const sorted = await sort({
    [`${evmAccount}_${eth.id}`]: '2.5',
    "hd-1--m/44'/60'/0'/0/1_evm--1": '0.1',
    [`${evmAccount}_${bsc.id}`]: '1',
    [`hd-2--m/44'/60'/0'/0/0_${polygon.id}`]: '900',
    [`hd-1--m/44'/607'/0'--TON_V4R2_${ton.id}`]: '30',
    [`${kaspaAccount}_${kaspa.id}`]: '500',
    [`${kaspaAccount}--KASPA_ORG_${kaspa.id}`]: '7',
  })
  expect(sorted.formattedAccountNetworkValues).toEqual({
    [eth.id]: '2.6',
    [bsc.id]: '1',
    [ton.id]: '30',
    [kaspa.id]: '7',
  })
  // Bsc has a sum of 1 but isn't promoted, as a value must lie above the threshold. Polygon has no
  // value of this wallet and loses its place.
  expect(sorted.chainSelectorNetworks.frequentlyUsedItems).toEqual([ton, kaspa, eth])
  // With nothing to promote, the given list comes back in its own order.
  expect((await sort({})).chainSelectorNetworks.frequentlyUsedItems).toEqual([polygon, eth])
})
