import { afterEach, expect, it, vi } from 'vitest'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { settingsPersistAtom } from '@background/states/atoms'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { UnreadableAnswerError } from '@shared/errors'
import type { AccountToken, AccountTokenList } from '@shared/types/serverToken'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const { id: networkId } = presetNetworksMap.eth
const token = (address: string): AccountToken => ({
  $key: address,
  address,
  networkId,
  name: address,
  symbol: address,
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
})
const part = (address: string, fiatValue: string) => ({
  data: [token(address)],
  map: { [address]: { price: 1, price24h: 0, balance: '1', balanceParsed: '1', fiatValue } },
  keys: address,
  fiatValue,
})
const list: AccountTokenList = {
  tokens: part('0xa1', '10'),
  smallBalanceTokens: part('0xb2', '0.5'),
  riskTokens: part('0xc3', '99'),
}
const addressesOf = (found: AccountTokenList) =>
  [found.tokens, found.smallBalanceTokens, found.riskTokens].map(({ data }) =>
    data.map(({ address }) => address),
  )

/** All accounts have one address. */
function createBackground() {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount } = backgroundApi
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xAb')
  vi.spyOn(serviceAccount, 'getAccountXpub').mockResolvedValue(undefined)
  answerServerCalls(backgroundApi, { fetchTokenList: () => structuredClone(list) })
  return backgroundApi
}

it('keeps what it fetched in one write, for every account with the address', async () => {
  const { serviceToken, simpleDb } = createBackground()
  const write = vi.spyOn(simpleDb.localTokens, 'updateAccountTokenListByCache')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const account = { accountId: 'hd-1--account', networkId }
  await serviceToken.fetchAccountTokens(account)
  await serviceToken.fetchAccountTokens({ ...account, networkId: presetNetworksMap.bsc.id })
  await vi.advanceTimersByTimeAsync(3000)
  vi.useRealTimers()
  expect(write).toHaveBeenCalledOnce()

  const other = { accountId: 'watching--account', networkId }
  await vi.waitFor(
    async () =>
      expect(await serviceToken.getAccountLocalTokens(other)).toMatchObject({
        tokenList: [{ address: '0xa1', ...other }],
        smallBalanceTokenList: [{ address: '0xb2', ...other }],
        riskyTokenList: [{ address: '0xc3', ...other }],
        tokenListValue: '10.5',
      }),
    10_000,
  )
  await settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id: 'eur', symbol: '€' } }))
  expect(await serviceToken.getAccountLocalTokens(other)).toMatchObject({
    tokenList: [],
    tokenListValue: '0',
  })
  await settingsPersistAtom.set(JOTAI_RESET)
})

it("puts tokens where the user's own judgement wants them, at once", async () => {
  const { serviceToken } = createBackground()
  const account = { accountId: 'hd-1--account', networkId }
  const before = await serviceToken.fetchAccountTokens(account)
  expect(addressesOf(before)).toEqual([['0xa1'], ['0xb2'], ['0xc3']])

  await serviceToken.setTokenBlocked({ networkId, tokenAddress: '0xA1', isBlocked: true })
  await serviceToken.setTokenBlocked({ networkId, tokenAddress: '0xc3', isBlocked: false })
  const after = await serviceToken.fetchAccountTokens(account)
  expect(addressesOf(after)).toEqual([['0xc3'], ['0xb2'], ['0xa1']])
  expect([after.tokens.fiatValue, after.riskTokens.fiatValue]).toEqual(['99', '10'])
  expect(after.tokens.keys).not.toBe(before.tokens.keys)
})

it('asks no server for an account without an address, nor for the coin of all networks', async () => {
  const { callServer, serviceAccount, serviceToken } = createBackground()
  vi.mocked(serviceAccount.getAccountAddressForApi).mockResolvedValue('')
  const account = { accountId: 'hd-1--account', networkId }
  expect(await serviceToken.fetchTokensDetails(account)).toEqual([])
  expect(addressesOf(await serviceToken.fetchAccountTokens(account))).toEqual([[], [], []])
  expect(
    await serviceToken.getNativeToken({ ...account, networkId: presetNetworksMap.zodoradaz.id }),
  ).toBeNull()
  expect(vi.mocked(callServer).mock.calls.map(([name]) => name)).not.toContain('fetchTokenList')
})

it('takes no list that has the coin, but not how much there is', async () => {
  const backgroundApi = createBackground()
  const { data, ...rest } = part('0xa1', '10')
  const tokens = { ...rest, data: [...data, { ...token(''), isNative: true }] }
  answerServerCalls(backgroundApi, { fetchTokenList: () => ({ ...list, tokens }) })
  const account = { accountId: 'hd-1--account', networkId }
  await expect(backgroundApi.serviceToken.fetchAccountTokens(account)).rejects.toThrow(UnreadableAnswerError)
})
