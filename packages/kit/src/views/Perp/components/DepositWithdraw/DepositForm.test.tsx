/*
 * Checks that the deposit form empties its amount when fresh prices put another token on top.
 * Background calls are answered by a mock that reads its prices from a mutable table, and fake
 * timers carry the form from one refresh to the next.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsDepositTokensAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { DepositForm } from './DepositForm'

beforeEach(() => void vi.useFakeTimers())
// Real timers and the real background call come back, so that later tests aren't affected.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('takes no amount of one token for one of another that becomes the most valuable', async () => {
  // Read anew at each mocked call, so changing an entry later acts as a price move. At first 0xa
  // leads with 100 to 99.
  const worth: Record<string, string> = { '0xa': '100', '0xb': '99' }
  const { id: networkId } = presetNetworksMap.eth
  const tokens = Object.keys(worth).map((contractAddress) =>
    createSwapToken({ networkId, contractAddress, symbol: contractAddress }),
  )
  await perpsDepositTokensAtom.set((state) => ({ ...state, tokens: { [networkId]: tokens } }))
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    // The id and the address match the account that is passed to the form below.
    if (name.endsWith('getNetworkAccount')) return { id: 'own', addressDetail: { address: '0x1' } }
    if (!name.endsWith('fetchSwapTokenDetails')) return undefined
    return tokens.map((token) => ({
      ...token,
      balanceParsed: '500',
      fiatValue: worth[token.contractAddress],
    }))
  })
  const account = { accountId: 'own', indexedAccountId: null, accountAddress: '0x1', deriveType: 'default' }
  render(
    <RawIntlProvider value={appLocale.intl}>
      <DepositForm account={account} onClose={vi.fn()} />
    </RawIntlProvider>,
  )
  // Moves the clock and lets promises settle inside act, so that React has rendered before the
  // next expectation.
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
  // Looks the input up each time, as a render may have replaced it.
  const field = () => screen.getByRole<HTMLInputElement>('textbox')
  await pass(100)
  fireEvent.change(field(), { target: { value: '50' } })
  await pass(10_100)
  // A refresh that keeps the order must not touch what was typed.
  expect(field().value).toBe('50')
  // Now 0xb leads with 101 to 100, and the 50 was meant for 0xa.
  worth['0xb'] = '101'
  await pass(10_100)
  expect(field().value).toBe('')
})
