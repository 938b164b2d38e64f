/*
 * Tests the quote hook, the loading of balances and the liquidation preview. Background calls are
 * replaced by a mock that tells them apart by the end of their name, so no server or wallet is
 * involved. The first test decides for itself when each quote arrives, which lets it deliver
 * answers late or wrong; the last one is pure arithmetic on a table of positions.
 */
import { BigNumber } from 'bignumber.js'
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsDepositTokensAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import type { PerpsPosition } from '@kit/states/jotai/contexts/perps'
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PerpDepositQuote } from '@shared/types/swapRequests'
import { listCrossLiquidations } from './listCrossLiquidations'
import { loadDepositTokens } from './loadDepositTokens'
import { usePerpBridgeDeposit } from './usePerpBridgeDeposit'

const account = { accountId: 'own', indexedAccountId: null, accountAddress: '0x1', deriveType: 'default' }
const coin = createSwapToken({ networkId: PERPS_NETWORK_ID })
const dollar = createSwapToken({ networkId: PERPS_NETWORK_ID, contractAddress: USDC_TOKEN_INFO.address })

it('holds no quote but the one for just what is entered, and signs for none that brings too little', async () => {
  // Keeps the resolver of each pending quote under the amount it was asked for, so a test step can
  // answer any of them whenever it likes.
  const answers = new Map<string, (quote: PerpDepositQuote) => void>()
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) => {
    if (String(name).endsWith('getNetworkAccount')) return { id: 'own', addressDetail: { address: '0x1' } }
    if (!String(name).endsWith('fetchPerpDepositQuote')) return undefined
    return new Promise((answer) => answers.set(String(Object(asked).fromTokenAmount), answer))
  })
  // `asked` picks the waiting request and `fromAmount` is what the answer claims to be about; they
  // differ where a wrong answer is wanted. The allowance equals the claimed amount unless given.
  const answer = (asked: string, fromAmount: string, { minToAmount = '100', approved = fromAmount } = {}) =>
    act(async () =>
      answers.get(asked)?.({
        tx: { to: '0x2', data: '0x', value: '1' },
        result: {
          info: { provider: 'harbour', providerName: '' },
          fromTokenInfo: coin,
          toTokenInfo: dollar,
          fromAmount,
          toAmount: '101',
          minToAmount,
          allowanceResult: { allowanceTarget: '0x2', amount: approved },
        },
      }),
    )
  const wish = { token: coin, account, isEnabled: true }
  const { result, rerender } = renderHook(usePerpBridgeDeposit, {
    initialProps: { ...wish, fromAmount: '1' },
  })
  await waitFor(() => expect(answers.has('1')).toBe(true))
  // The amount changes while the quote for 1 is still open. Its late answer must neither be held
  // nor end the loading for 2.
  rerender({ ...wish, fromAmount: '2' })
  await answer('1', '1')
  expect(result.current).toMatchObject({ perpDepositQuote: undefined, perpDepositQuoteLoading: true })
  await waitFor(() => expect(answers.has('2')).toBe(true))
  // The server answers about another amount.
  await answer('2', '20')
  expect(result.current).toMatchObject({ perpDepositQuote: undefined, refusal: '' })
  // A refused quote isn't kept, so there is nothing to build a transaction from.
  await expect(result.current.buildPerpDepositTx('step')).rejects.toThrow('not found')
  rerender({ ...wish, fromAmount: '3' })
  await waitFor(() => expect(answers.has('3')).toBe(true))
  // The amount is right, but an allowance of 3000 for a deposit of 3 must be refused as well.
  await answer('3', '3', { approved: '3000' })
  expect(result.current).toMatchObject({ perpDepositQuote: undefined, refusal: '' })

  rerender({ ...wish, fromAmount: '0.002' })
  await waitFor(() => expect(answers.has('0.002')).toBe(true))
  // This quote is valid and stays visible, so the form can explain it; only building its
  // transaction fails, because 4.99 is below the minimum.
  await answer('0.002', '0.002', { minToAmount: '4.99' })
  expect(result.current.perpDepositQuote?.result.minToAmount).toBe('4.99')
  await expect(result.current.buildPerpDepositTx('step')).rejects.toMatchObject({
    key: ETranslations.perp_deposit_least_msg,
  })
})

it('takes nothing for spent because no balance comes', async () => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    if (String(name).endsWith('getNetworkAccount')) return { id: 'own', addressDetail: { address: '0x1' } }
    // What it answers when the server doesn't.
    return String(name).endsWith('fetchSwapTokenDetails') ? [] : undefined
  })
  // Both tokens are offered, but neither comes with a balance from the server.
  await perpsDepositTokensAtom.set((state) => ({ ...state, tokens: { [PERPS_NETWORK_ID]: [dollar, coin] } }))
  // With nothing known from before, the loader has to fail, since an empty answer mustn't look
  // like an empty wallet.
  await expect(loadDepositTokens(account)).rejects.toThrow('No balance')
  const known = { ...dollar, balanceParsed: '200' }
  // A balance known from before is kept, here 200. The coin without one is left out, so a single
  // token remains.
  expect(await loadDepositTokens(account, [known])).toEqual([expect.objectContaining(known)])
})

// Each row gives the size, the price before, the money taken and the price expected after. In the
// third row, 1000 covers the whole position of 300, so no price could close it until 900 is taken.
it.each([
  ['a long one', '1', '2040.81632653', 700, 2755.1],
  ['a short one', '-1', '3921.56862745', 700, 3235.29],
  ['one that no price would have closed', '0.1', null, 900, 2040.82],
])('tells where less money closes a position: %s', (_name, szi, liquidationPx, taken, expected) => {
  // The value is positive for a short too, so the sign lives in the size alone.
  const positionValue = String(3000 * Math.abs(Number(szi)))
  const position: PerpsPosition['position'] = {
    coin: 'ETH',
    szi,
    leverage: { type: 'cross', value: 10 },
    entryPx: '3000',
    positionValue,
    unrealizedPnl: '0',
    returnOnEquity: '0',
    liquidationPx,
    marginUsed: '300',
    maxLeverage: 25,
    cumFunding: { allTime: '0', sinceOpen: '0', sinceChange: '0' },
  }
  // Maintenance is a fiftieth of the position's value, or 2%. In the first row 300 is left after
  // taking 700, so the price p solves 300 + (p − 3000) = 0.02p, which gives 2700 / 0.98 = 2755.10.
  // The short solves 300 − (p − 3000) = 0.02p, or 3300 / 1.02 = 3235.29.
  const summary = {
    crossAccountValue: '1000',
    crossMaintenanceMarginUsed: String(Number(positionValue) / 50),
  }
  const positions: PerpsPosition[] = [{ type: 'oneWay', position }]
  const [found] = listCrossLiquidations({ positions, summary, taken: new BigNumber(taken) })
  expect(found?.after?.decimalPlaces(2).toNumber()).toBe(expected)
})
