/*
 * Checks the custom token lists through a database in memory. The first case moves a token from
 * hidden to added and looks at what other accounts and networks see; the second converts a value
 * of the old format and reads it without storing it.
 */
import { expect, it } from 'vitest'
import { createMemoryKeyValueStorage } from '@platform/memory/keyValueStorage'
import { createSimpleDb } from '../createSimpleDb'

const token = {
  $key: 'k',
  address: '0xAb',
  networkId: 'evm--1',
  name: 'Coin',
  symbol: 'C',
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
}
const account = { accountId: 'a', networkId: 'evm--1' }
const open = () =>
  createSimpleDb({
    appStorage: createMemoryKeyValueStorage(),
    // An account id gives a made-up address, and an empty one gives null, as for an account that
    // can't be found.
    getAccountXpubOrAddress: async ({ accountId }) => (accountId ? `address of ${accountId}` : null),
  }).customTokens

it('has a token either added or hidden, for one account', async () => {
  const tokens = open()
  const owned = { ...token, accountXpubOrAddress: 'address of a' }
  await tokens.hideToken({ token: owned })
  expect(await tokens.getHiddenTokens(account)).toMatchObject([{ symbol: 'C', accountId: 'a' }])
  // Only the first of the three is filed: 0xaB differs from the hidden 0xAb in case alone, so it
  // is the same token and moves over. The second has no owner and the third no network.
  await tokens.addCustomTokensBatch({
    tokens: [{ ...owned, address: '0xaB' }, token, { ...owned, networkId: '' }],
  })
  expect(await tokens.getHiddenTokens(account)).toEqual([])
  expect(await tokens.getCustomTokens(account)).toHaveLength(1)
  expect(Object.keys((await tokens.getRawData())?.tokens ?? {})).toHaveLength(1)
  expect(await tokens.getCustomTokens({ ...account, accountId: 'b' })).toEqual([])

  const ofOthers = { ...owned, accountXpubOrAddress: 'address of b' }
  await tokens.addCustomTokensBatch({ tokens: [ofOthers, { ...ofOthers, networkId: 'evm--2' }] })
  await tokens.hideToken({ token: { ...ofOthers, address: '0xC' } })
  // Account b added the same contract, which counts once. Its token on evm--2 and the hidden 0xC
  // are left out.
  expect(await tokens.getAddedContracts(account)).toEqual(['0xab'])
})

it('reads the first version, where a token could be in both lists', async () => {
  const tokens = open()
  const known = { ...token, accountId: 'a' }
  // x is in both lists and must end up as added, y is hidden only, and z names no account, so it
  // appears in neither result.
  const customTokensRawData = await tokens.convertFromV1LegacyData({
    hiddenTokens: { x: known, y: { ...known, address: '0x2' }, z: { ...token, address: '0x3' } },
    customTokens: { x: known },
  })
  const addresses = async (list: Promise<{ address: string }[]>) => (await list).map(({ address }) => address)
  expect(await addresses(tokens.getCustomTokens({ ...account, customTokensRawData }))).toEqual(['0xAb'])
  expect(await addresses(tokens.getHiddenTokens({ ...account, customTokensRawData }))).toEqual(['0x2'])
})
