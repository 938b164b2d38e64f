/*
 * Checks which rows of other address types loadWalletAddresses adds under each of its flags. The
 * background is replaced by canned answers in which each of three networks has a default and an
 * other type, so differences between the results come from the flags and from the merging set for
 * Bitcoin.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { loadWalletAddresses } from './loadWalletAddresses'

const { btc, kaspa, eth } = presetNetworksMap

afterEach(() => vi.restoreAllMocks())

test('other address types are listed where they are asked for, unless a row leads to them', async () => {
  const networks = [btc, kaspa, eth]
  // Keyed by service and method. The accounts have no dbAccount, so their own rows carry no
  // address and getAccount is not called.
  const answers: Record<string, (query: { networkId: string }) => unknown> = {
    'serviceAllNetwork.getAllNetworkAccounts': () => ({
      accountsInfo: networks.map(({ id }) => ({ networkId: id, deriveType: 'default', accountId: id })),
    }),
    'serviceNetwork.getChainSelectorNetworksCompatibleWithAccountId': () => ({
      frequentlyUsedItems: [],
      mainnetItems: networks,
      testnetItems: [],
    }),
    'serviceNetwork.getVaultSettings': ({ networkId }) => ({
      mergeDeriveAssetsEnabled: networkId === btc.id,
    }),
    'serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes': ({ networkId }) => ({
      networkAccounts: ['default', 'other'].map((deriveType) => ({
        deriveType,
        deriveInfo: {},
        account: { address: `${deriveType} on ${networkId}` },
      })),
    }),
  }
  // Methods without an answer yield undefined, and Object turns a missing query into an empty one
  // that can be destructured.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, query) =>
    answers[key]?.(Object(query)),
  )
  const listOthers = async (flags: Partial<Parameters<typeof loadWalletAddresses>[0]>) => {
    const query = { walletId: 'hd-1', indexedAccountId: 'hd-1--0', ...flags }
    const { mainnetItems } = await loadWalletAddresses(query)
    // Only rows of another type have otherType, so the default rows drop out.
    return mainnetItems.flatMap(({ otherType, address }) => (otherType ? [address] : []))
  }
  expect(await listOthers({})).toEqual([])
  // Ethereum is missing because it is not among the networks whose type is chosen beside the
  // address.
  expect(await listOthers({ includingDeriveTypeMismatchInDefaultVisibleNetworks: true })).toEqual([
    `other on ${kaspa.id}`,
  ])
  // Bitcoin stays out even here, since its merged row already leads to all types.
  expect(await listOthers({ includingNotEqualGlobalDeriveTypeAccount: true })).toEqual([
    `other on ${kaspa.id}`,
    `other on ${eth.id}`,
  ])
})
