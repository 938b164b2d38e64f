/*
 * Tests the NFT service in a test background, whose server knows just the NFTs that a test hands
 * to `createBackground`. Two tests cover the forms that traits come in, and one the remembered
 * lookup of single NFTs. The last follows lists through the cache into storage, to another
 * account, and until they are cleared.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { ENFTType } from '@shared/enums/nftType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNft } from '@shared/types/nftDetails'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const account = { accountId: 'hd-1--account', networkId: presetNetworksMap.eth.id }
const nftOf = (itemId: string, metadata?: ServerNft['metadata']): ServerNft => ({
  itemId,
  collectionAddress: '0xc0',
  collectionType: ENFTType.ERC721,
  metadata,
})

/** The server knows the NFTs of this list. */
function createBackground(known: ServerNft[]) {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount } = backgroundApi
  // Every account gets this address. The last test relies on it when it reads the list of one
  // account through another.
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xAb')
  vi.spyOn(serviceAccount, 'getAccountXpub').mockResolvedValue(undefined)
  const callServer = answerServerCalls(backgroundApi, {
    fetchNftList: () => ({ data: known, next: '' }),
    // Ids read like `0xc0:1`. Those that `known` lacks are left out of the answer without an
    // error.
    fetchNftDetails: ({ nftIds }) =>
      known.filter(({ collectionAddress, itemId }) => nftIds.includes(`${collectionAddress}:${itemId}`)),
  })
  return { backgroundApi, callServer }
}

it('tells traits in one form, however the collection writes them', async () => {
  // Traits as a plain object, one of them with an empty value that must not get lost.
  const attributes = { Colour: 'red', Level: '' }
  // The `null` has to vanish, while the number has to stay a number and keep its display type.
  const listed = [null, { trait_type: 'Born', value: 1_700_000_000, display_type: 'date' }]
  const { backgroundApi } = createBackground([
    nftOf('1', { name: 'Map', attributes }),
    nftOf('2', { attributes: listed }),
    nftOf('3', { name: 'Plain' }),
  ])
  const nfts = ['1', '2', '3'].map((itemId) => ({ collectionAddress: '0xc0', itemId }))
  const found = await backgroundApi.serviceNFT.fetchNFTDetails({ ...account, nfts })
  expect(found.map(({ metadata }) => metadata)).toEqual([
    {
      name: 'Map',
      attributes: [
        {
          traitType: 'Colour',
          trait_type: 'Colour',
          value: 'red',
          displayType: 'string',
          display_type: 'string',
        },
        { traitType: 'Level', trait_type: 'Level', value: '', displayType: 'string', display_type: 'string' },
      ],
    },
    {
      attributes: [
        {
          traitType: 'Born',
          trait_type: 'Born',
          value: 1_700_000_000,
          displayType: 'date',
          display_type: 'date',
        },
      ],
    },
    { name: 'Plain' },
  ])
})

it('shows an NFT whose traits are anything but texts', async () => {
  // Newer engines write lists of any depth, but not yet objects whose keys are numbers.
  const deep = JSON.parse(`${'{"1":'.repeat(100_000)}1${'}'.repeat(100_000)}`)
  // `String()` throws on an object whose `toString` isn't a function, so the first value can't
  // simply be converted that way. Names that aren't texts have to become some, and a bare text
  // like "Rare" becomes a value with an empty name.
  const attributes = [
    { trait_type: 5, value: { toString: 1 } },
    { trait_type: { a: 1 }, value: [1] },
    { trait_type: 'Deep', value: deep, display_type: {} },
    'Rare',
  ]
  const { backgroundApi } = createBackground([nftOf('1', { attributes })])
  const nfts = [{ collectionAddress: '0xc0', itemId: '1' }]
  const [nft] = await backgroundApi.serviceNFT.fetchNFTDetails({ ...account, nfts })
  // What the deep value turns into is left open, as long as it is a text.
  expect(nft?.metadata?.attributes?.map(({ traitType, value }) => [traitType, value])).toEqual([
    ['5', '{"toString":1}'],
    ['{"a":1}', '[1]'],
    ['Deep', expect.any(String)],
    ['', 'Rare'],
  ])
})

it('asks once for an NFT that a whole history moves, and never fails over one', async () => {
  const { backgroundApi, callServer } = createBackground([nftOf('1')])
  const { serviceNFT } = backgroundApi
  const find = (nftId: string) => serviceNFT.getNFT({ ...account, collectionAddress: '0xc0', nftId })
  // Both calls start before either has an answer, so they have to share one pending request.
  const [first, second] = await Promise.all([find('1'), find('1')])
  expect(first).toMatchObject({ itemId: '1' })
  // The two are equal but separate objects, so a change to one doesn't show in the other.
  expect(second).not.toBe(first)
  expect(callServer).toHaveBeenCalledOnce()
  expect(await find('2')).toBeUndefined()
  callServer.mockRejectedValue(new Error('The server is gone'))
  // Asks for an id that wasn't used before, as a remembered answer would hide that the server now
  // fails.
  expect(await find('3')).toBeUndefined()
})

it('keeps the newest list of an account in one write, until the account or the cache goes', async () => {
  const { backgroundApi } = createBackground([nftOf('2')])
  const { serviceNFT, serviceSetting, simpleDb } = backgroundApi
  const write = vi.spyOn(simpleDb.localNFTs, 'updateAccountNFTsByCache')
  // Fakes only the timers that the cache's delay needs, and leaves the clock and the rest real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await serviceNFT.updateAccountLocalNFTs({ ...account, nfts: [nftOf('1')] })
  // Less than the quiet time of 3000 ms, so the list fetched next replaces this one and starts the
  // wait anew. Another 3000 ms later a single write follows, with NFT 2 and without NFT 1.
  await vi.advanceTimersByTimeAsync(2000)
  await serviceNFT.fetchAccountNFTs({ ...account, saveToLocal: true })
  await vi.advanceTimersByTimeAsync(3000)
  vi.useRealTimers()
  expect(write).toHaveBeenCalledOnce()

  // Has another id but the same address and network, so it finds the stored list, marked with its
  // own id.
  const other = { ...account, accountId: 'watching--account' }
  await vi.waitFor(async () =>
    expect(await serviceNFT.getAccountLocalNFTs(other)).toEqual([{ ...nftOf('2'), ...other }]),
  )
  await serviceSetting.clearCacheOnApp({ tokenAndNFT: true })
  expect(await serviceNFT.getAccountLocalNFTs(other)).toEqual([])
})
