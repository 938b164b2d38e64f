import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { evmAddress } from '@background/testing/createAccountTestSet'
import { createHdTestSet } from '@background/testing/createHdTestSet'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { SecretNotSent } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountToken } from '@shared/types/serverToken'

const { btc, eth, polygon, sol, sui } = presetNetworksMap
const searchTypes = Object.values(EUniversalSearchType)
const indexedAccountId = 'hd-1--0'
/**
 * No account of the test set has this address until the first test adds it as a watched one.
 */
const stranger = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'

const coin = {
  coingeckoId: 'gold',
  name: 'Gold',
  symbol: 'GLD',
  image: '',
  priceChangePercentage24H: '0',
  totalVolume: '0',
  lastUpdated: 1,
}
const site = { name: 'Gold shop', logo: '', description: '', networkIds: [], tags: [] }

async function setUp() {
  const { backgroundApi, serviceAccount } = await createHdTestSet()
  const query = { networkId: eth.id, deriveType: 'default' }
  await serviceAccount.addHDOrHWAccountsFn({ walletId: 'hd-1', indexedAccountId, ...query })
  await serviceAccount.setAccountName({ indexedAccountId, name: 'Rent' })
  // Looking up an account by its address may lag behind its creation. Without this wait a test
  // could start before the own account can be found.
  await vi.waitFor(async () =>
    expect(await serviceAccount.getAccountNameFromAddress({ ...query, address: evmAddress })).toHaveLength(1),
  )
  const batchValidateAddress = vi.fn(
    ({ accountAddress, networkIdList }: ServerRequest<'batchValidateAddress'>) => {
      // Whatever starts with 0x is valid here on each network asked about except btc, so a single
      // address gives results on several chains.
      const isValid = accountAddress.startsWith('0x')
      // The small test chain takes such an address on any network.
      return { isValid, networkIds: isValid ? networkIdList.filter((id) => id !== btc.id) : [] }
    },
  )
  const callServer = answerServerCalls(backgroundApi, {
    batchValidateAddress,
    searchMarketCoins: () => [coin],
    searchMarketTokens: () => [],
  })
  // The exact match comes second, so that the order b, a expected later proves the sorting.
  const searchDApp = vi.spyOn(backgroundApi.serviceDiscovery, 'searchDApp').mockResolvedValue([
    { ...site, dappId: 'a', url: 'https://a.example' },
    { ...site, dappId: 'b', url: 'https://b.example', isExactUrl: true },
  ])
  const service = backgroundApi.serviceUniversalSearch
  const { serviceValidator } = backgroundApi
  return { service, serviceAccount, serviceValidator, batchValidateAddress, callServer, searchDApp }
}

let testSet: Awaited<ReturnType<typeof setUp>>
beforeEach(async () => {
  testSet = await setUp()
})
afterEach(() => vi.restoreAllMocks())

/**
 * Reduces each result to name, network id and address. The address is lowered, so the case of its
 * letters doesn't decide a test.
 */
const findAddresses = async (input: string, networkId?: string) => {
  const found = await testSet.service.universalSearch({
    input,
    networkId,
    searchTypes: [EUniversalSearchType.Address],
  })
  return (found.Address?.items ?? []).map(({ payload }) => [
    payload.accountInfo?.formattedName,
    payload.network?.id,
    payload.addressInfo?.displayAddress.toLowerCase(),
  ])
}

it('finds own accounts by address and by name, also without a server, and else whoever has the address', async () => {
  const { batchValidateAddress } = testSet
  const own = ['Savings / Rent', polygon.id, evmAddress]
  // The spaces around the address check that it is trimmed.
  expect(await findAddresses(` ${evmAddress} `, polygon.id)).toContainEqual(own)
  const [{ networkIdList }] = batchValidateAddress.mock.calls[0] ?? [{ networkIdList: [] }]
  // Of all EVM networks the server is asked about the user's alone, which stands for the others.
  expect(networkIdList.filter((id) => networkHelpers.isEvmNetwork({ networkId: id }))).toEqual([polygon.id])
  // Part of a name in mixed case is enough.
  expect(await findAddresses('rEn', polygon.id)).toEqual([own])
  // Without a network an indexed account has no account to show, hence neither network nor
  // address.
  expect(await findAddresses('rent')).toEqual([['Savings / Rent', undefined, undefined]])

  const found = await findAddresses(stranger, polygon.id)
  // No own account, so no name, and the EVM result comes first on the user's network.
  expect(found[0]).toEqual([undefined, polygon.id, stranger.toLowerCase()])
  expect(found.map(([, id]) => id)).toContain(sol.id)

  batchValidateAddress.mockImplementation(() => {
    throw new Error('offline')
  })
  // With the server failing, the networks come from the own accounts that have the address.
  expect(await findAddresses(evmAddress, polygon.id)).toEqual([own])
  const search = { input: stranger, networkId: polygon.id, searchTypes: [EUniversalSearchType.Address] }
  // Nobody here has the stranger's address, so nothing is found, and the type is reported as
  // unanswered instead of looking like a plain miss.
  const silence = { found: {}, unanswered: [EUniversalSearchType.Address] }
  expect(await testSet.service.universalSearchWithGaps(search)).toEqual(silence)

  // Whoever held the phone for a moment could have any address watched under such a name.
  await testSet.serviceAccount.addWatchingAccount({ input: stranger, networkId: polygon.id, name: 'Rent' })
  // Both accounts are called Rent now; the wallet's name in front tells them apart.
  const watched = ['Watch-only / Rent', polygon.id, stranger.toLowerCase()]
  expect(await findAddresses('rent', polygon.id)).toEqual([own, watched])
})

it('groups what it finds, and one search that fails costs the others nothing', async () => {
  const { service, searchDApp } = testSet
  const token: AccountToken = {
    $key: 'k',
    address: '',
    networkId: eth.id,
    name: 'Golden',
    symbol: 'G',
    decimals: 18,
    logoURI: '',
    isNative: false,
    riskLevel: 0,
  }
  // The cached token saves reading storage, and its name Golden matches "gold".
  const account = { networkId: eth.id, accountId: "hd-1--m/44'/60'/0'/0/0", tokenListCache: [token] }
  const found = await service.universalSearch({ input: 'gold', searchTypes, ...account, indexedAccountId })
  expect(Object.keys(found)).toEqual(['MarketToken', 'AccountAssets', 'Dapp'])
  expect(found.Dapp?.items.map(({ payload }) => payload.dappId)).toEqual(['b', 'a', 'SEARCH_ITEM_ID'])

  searchDApp.mockRejectedValue(new Error('offline'))
  // Assets vanish as well, though their search doesn't fail: indexedAccountId isn't passed this
  // time.
  expect(Object.keys(await service.universalSearch({ input: 'gold', searchTypes, ...account }))).toEqual([
    'MarketToken',
  ])
})

it('sends no recovery phrase anywhere, also while it is typed', async () => {
  const { service, callServer } = testSet
  // Eleven times "test" and one "junk" make twelve words.
  const phrase = `${'test '.repeat(11)}junk`
  await expect(service.universalSearch({ input: phrase, searchTypes })).rejects.toThrow(SecretNotSent)
  // The first 28 characters are five whole words and "tes": not refused as a phrase, but enough
  // for the market searches to hold it back.
  const begun = phrase.slice(0, 28)
  await service.universalSearch({ input: begun, searchTypes })
  // Commas part words just as spaces do.
  await service.universalSearch({ input: begun.replaceAll(' ', ','), searchTypes })
  expect(callServer).not.toHaveBeenCalled()
})

it('sends no private key anywhere, and still finds the addresses that look like one', async () => {
  const { service, serviceValidator, callServer } = testSet
  // 64 hex digits after 0x, a length that a private key and a Sui address share.
  const input = `0x${'5e'.repeat(32)}`
  // Accepts the text on Sui alone, whose addresses are among those still checked on the device for
  // such a text.
  vi.spyOn(serviceValidator, 'localValidateAddress').mockImplementation(async ({ networkId, address }) => ({
    isValid: networkId === sui.id,
    displayAddress: address,
    normalizedAddress: address,
  }))
  const { found, unanswered } = await service.universalSearchWithGaps({ input, searchTypes })
  expect(Object.keys(found)).toEqual([EUniversalSearchType.Address])
  // The market and site searches were skipped, not failed, so they don't count as unanswered.
  expect(unanswered).toEqual([])
  // The key is recognised behind a variable name too.
  const named = await service.universalSearchWithGaps({ input: `PRIVATE_KEY=${input}`, searchTypes })
  expect(named.unanswered).toEqual([])
  expect(callServer).not.toHaveBeenCalled()

  const besideWord = await service.universalSearchWithGaps({ input: `${input} rent`, searchTypes })
  expect(besideWord.found.MarketToken).toBeDefined()
})
