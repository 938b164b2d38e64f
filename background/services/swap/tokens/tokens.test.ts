/*
 * Checks the choice of accounts, the token lists and the token details through serviceSwap, with
 * server calls answered locally. Slots, account description and request building run as they are,
 * so the stubs record what would be sent. Each test makes its own background, and spies are
 * restored after it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { ESwapDirectionType, ESwapFetchCancelCause } from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapTokensRequest } from '@shared/types/swapRequests'
import type { SwapToken } from '@shared/types/swapToken'

const { btc, eth, sol } = presetNetworksMap
const coin = createSwapToken({})

afterEach(() => void vi.restoreAllMocks())

it('offers each account once, with the kind of address that the user chose', async () => {
  const { serviceAllNetwork, serviceNetwork, serviceSwap } = createTestBackground().backgroundApi
  const accounts = [
    { networkId: btc.id, deriveType: 'default', apiAddress: 'bc1q' },
    { networkId: btc.id, deriveType: 'BIP86', apiAddress: 'bc1p' },
    { networkId: eth.id, deriveType: 'ledgerLive', apiAddress: '0xme' },
    { networkId: sol.id, deriveType: 'default', apiAddress: 'me' },
  ].map((account) => ({ ...account, accountId: account.apiAddress }))
  vi.spyOn(serviceAllNetwork, 'getAllNetworkAccounts').mockResolvedValue({ accountsInfo: accounts })
  // The stub names BIP86 for every network, yet the eth account of type ledgerLive is expected
  // below. It gets through only because that network doesn't merge its kinds of address.
  vi.spyOn(serviceNetwork, 'getGlobalDeriveTypeOfNetwork').mockResolvedValue('BIP86')
  const swapSupportNetworks = [btc, eth].map(({ id: networkId }) => ({ networkId }))
  const query = { otherWalletTypeAccountId: 'imported--1', swapSupportNetworks }
  // Of the two btc accounts, only the BIP86 one is left. The sol account has an address, but its
  // network isn't among the supported ones.
  expect(await serviceSwap.getSupportSwapAllAccounts(query)).toEqual({
    accountIdKey: 'imported--1',
    swapSupportAccounts: [accounts[1], accounts[2]],
  })
})

it('names an account only where it is the one that is meant', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceSwap } = backgroundApi
  // The key is looked up only when the queried address equals this one, so the second query, with
  // 'other', must go out without it.
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('own')
  vi.spyOn(serviceAccount, 'getAccountXpub').mockResolvedValue('xpub')
  const fetchSwapTokens = vi.fn((_request: SwapTokensRequest) => [coin])
  answerServerCalls(backgroundApi, { fetchSwapTokens })
  const account = { accountId: 'hd-1--account', accountAddress: 'own' }
  await serviceSwap.fetchSwapTokens({ ...account, networkId: eth.id })
  await serviceSwap.fetchSwapTokens({ ...account, networkId: eth.id, accountAddress: 'other' })
  // With no networkId the query falls back to all networks, so the address is dropped as well as
  // the key.
  await serviceSwap.fetchSwapTokens(account)
  const told = fetchSwapTokens.mock.calls.map(([request]) => [request.accountAddress, request.accountXpub])
  expect(told).toEqual([
    ['own', 'xpub'],
    ['other', undefined],
    [undefined, undefined],
  ])
})

it('lets a newer request end only the older one of its kind', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceSwap } = backgroundApi
  // Resolvers are kept here, so no request is answered until the test does it and all six overlap.
  const answers: ((tokens: SwapToken[]) => void)[] = []
  const answer = () => new Promise<SwapToken[]>((resolve) => void answers.push(resolve))
  answerServerCalls(backgroundApi, { fetchSwapTokens: answer, fetchSwapTokenDetail: answer })
  const token = { networkId: eth.id, contractAddress: '' }
  const search = { networkId: eth.id }
  const asked = [
    serviceSwap.fetchSwapTokenDetails(token),
    serviceSwap.fetchSwapTokenDetails({ ...token, direction: ESwapDirectionType.TO }),
    serviceSwap.fetchSwapTokenDetails({ ...token, direction: ESwapDirectionType.TO }),
    serviceSwap.fetchSwapTokens({ ...search, isAllNetworkFetchAccountTokens: true }),
    serviceSwap.fetchSwapTokens(search),
    serviceSwap.fetchSwapTokens(search),
  ]
  // Handlers are attached before the wait, since the replaced list request may reject during it
  // and would otherwise count as unhandled.
  const settled = Promise.allSettled(asked)
  // Requests take asynchronous steps before they call the server, so answering sooner could miss
  // some. Replaced requests reach it too, hence six.
  await vi.waitFor(() => expect(answers).toHaveLength(asked.length))
  for (const give of answers) give([coin])
  // The second request lost its slot to the third, and its rejection became an empty list; the
  // fifth lost to the sixth and rejects with the cause. The first has no direction and the fourth
  // is one of many, so nothing replaces them.
  expect(await settled).toMatchObject([
    { value: [coin] },
    { value: [] },
    { value: [coin] },
    { value: [coin] },
    { reason: { cause: ESwapFetchCancelCause.SWAP_TOKENS_CANCEL } },
    { value: [coin] },
  ])
})

it.each([true, false])('tells a silent list from an empty one, of many: %s', async (isOfMany) => {
  const { backgroundApi } = createTestBackground()
  answerServerCalls(backgroundApi, {
    fetchSwapTokens: () => {
      throw new Error('Offline')
    },
  })
  // Runs once beside the slot and once through it, as fetchList must pass the failure on either
  // way.
  const query = { networkId: eth.id, isAllNetworkFetchAccountTokens: isOfMany }
  await expect(backgroundApi.serviceSwap.fetchSwapTokens(query)).rejects.toThrow('Offline')
})

it('leaves out of a balance what payments on their way take', async () => {
  const { backgroundApi } = createTestBackground()
  const dollar = createSwapToken({
    contractAddress: '0xAb',
    price: '2',
    balanceParsed: '100',
    fiatValue: '200',
  })
  const asked = vi.spyOn(backgroundApi.serviceJournal, 'fetchWaitingSpends')
  // Spends are keyed by lower-case address, with an empty key for the native coin, so 0xAb must
  // still find its 5.
  asked.mockResolvedValue({ '': '60.5', '0xab': '5' })
  const told = answerServerCalls(backgroundApi, {
    fetchSwapTokenDetail: () => [
      { ...coin, balanceParsed: '100' },
      dollar,
      createSwapToken({ contractAddress: '0xc' }),
    ],
  })
  const { networkId } = coin
  const account = { accountId: 'hd-1--account', accountAddress: '0xme' }
  const query = { networkId, contractAddress: ',0xAb,0xc' }
  const balances = await backgroundApi.serviceSwap.fetchSwapTokenDetails({ ...query, ...account })
  // 100 less 60.5 leaves 39.5, without a fiat value as the coin has no price. 100 less 5 leaves
  // 95, and at a price of 2 that makes 190 in place of the server's 200. The third token has no
  // balance and comes back unchanged.
  expect(balances.map(({ balanceParsed, fiatValue }) => [balanceParsed, fiatValue])).toEqual([
    ['39.5', undefined],
    ['95', '190'],
    [undefined, undefined],
  ])
  // The other way round, a block in between would make spent coins look free.
  expect(asked.mock.invocationCallOrder[0]).toBeLessThan(told.mock.invocationCallOrder[0] ?? 0)
})
