/*
 * Checks loadTokenTabs with the background replaced by a table of fixed answers, looked up by the
 * name of the call; a name that isn't in the table gives undefined. One test opens an aggregate
 * token, whose tabs come from what is held and from the stored record. The other opens a native
 * coin that should come out as itself.
 */
import { createIntl } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountToken } from '@shared/types/serverToken'
import { loadTokenTabs } from './loadTokenTabs'

const { eth, polygon, arbitrum, btc } = presetNetworksMap
const intl = createIntl({ locale: 'en' })
const { aggregateToken } = backgroundApiProxy.backgroundApi.simpleDb

/**
 * The network's id serves as both $key and networkId, so tokens on two networks differ in key.
 * Fields given by the caller win.
 */
const createToken = (
  { id: networkId }: { id: string },
  fields: Partial<AccountToken> = {},
): AccountToken => ({
  $key: networkId,
  address: '0xAB',
  networkId,
  name: 'Example Dollar',
  symbol: 'USDX',
  decimals: 6,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
  ...fields,
})
const load = (tokenInfo: AccountToken, more: { aggregateTokens?: AccountToken[] } = {}) => {
  const account = { accountId: 'hd-1--0', indexedAccountId: 'hd-1--0', walletId: 'hd-1' }
  // The entry is found by $key, which createToken sets to the network's id, so it belongs to the
  // Polygon token.
  const tokenMap = { [polygon.id]: { price: 1, price24h: 0, balance: '', balanceParsed: '', fiatValue: '9' } }
  const params = { ...account, networkId: tokenInfo.networkId, tokenInfo, tokenMap, ...more }
  return loadTokenTabs({ params, intl })
}

/** What the services say. */
const answers: Record<string, (query: unknown) => unknown> = {
  'serviceNetwork.getNetworksByIds': () => ({ networks: [eth, polygon] }),
  'serviceToken.getNativeTokenAddress': () => '',
  'serviceAllNetwork.getAllNetworkAccounts': () => ({
    accountsInfo: [eth, polygon].map(({ id }) => ({
      accountId: `own on ${id}`,
      networkId: id,
      apiAddress: '',
    })),
  }),
  'serviceNetwork.getVaultSettings': () => ({ mergeDeriveAssetsEnabled: true }),
  'serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes': () => ({ networkAccounts: [] }),
}
beforeEach(() => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, query) =>
    answers[name]?.(query),
  )
})
// Puts back getRawData, on which the first test spies, along with callBackground.
afterEach(() => vi.restoreAllMocks())

it('opens an asset of several networks on those that the wallet can use, the most valuable first', async () => {
  const aggregate = createToken({ id: 'aggregate--0' }, { isAggregateToken: true })
  const names = { name: '', symbol: 'USDX', logoURI: '' }
  // Arbitrum is in the record but not among the accounts in the answers, so it should get no tab.
  // The address is in lower case here and '0xAB' in the held token, so matching by exact address
  // would list Polygon twice.
  const tokens = [eth, polygon, arbitrum].map(({ id }) => ({ networkId: id, address: '0xab', ...names }))
  const readRecord = vi.spyOn(aggregateToken, 'getRawData').mockResolvedValue({
    allAggregateTokenMap: { [aggregate.$key]: { tokens } },
  })
  const held = createToken(polygon, { accountId: 'own' })
  const tabs = await load(aggregate, { aggregateTokens: [held] })
  // The length of the array is compared too, so a third tab would fail. Polygon leads because it
  // is held. Ethereum's account has an empty apiAddress in the answers, and its tab is expected to
  // have no account.
  expect(tabs).toMatchObject([
    { name: polygon.name, accountId: 'own', networkId: polygon.id },
    { name: eth.name, accountId: '', networkId: eth.id },
  ])
  // They may be others there.
  expect(tabs[1]?.token).not.toHaveProperty('decimals')
  // Until the server has said more, what the account holds is all that is known.
  readRecord.mockResolvedValue(undefined)
  // Without a record there are no unheld tokens to add, which leaves the Polygon tab.
  expect(await load(aggregate, { aggregateTokens: [held] })).toHaveLength(1)
})

it('shows the token itself where there is but one address type', async () => {
  // The answers name no accounts of other address types. The load is started with 'hd-1--0', so
  // 'hd-1--btc' in the result shows that the token's own account is used.
  const coin = createToken(btc, { isNative: true, accountId: 'hd-1--btc' })
  expect(await load(coin)).toMatchObject([{ accountId: 'hd-1--btc', networkId: btc.id, token: coin }])
})
