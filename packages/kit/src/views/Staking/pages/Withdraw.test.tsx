/*
 * Checks which amount, identity and withdrawAll the Withdraw page passes on when an order is
 * built. Each case renders the real page with a mocked route and a table of canned background
 * answers, enters an amount or presses Max, and then presses Withdraw.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { Fragment } from 'react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { renderPage } from '@kit/testing/renderPage'
import Withdraw from './Withdraw'

/**
 * vi.mock is hoisted above the imports, so the object that its factory hands out has to be
 * hoisted, too. Each case sets params on it before rendering.
 */
const route = vi.hoisted(() => ({ params: {} }))
vi.mock('@kit/hooks/useAppRoute', () => ({ useAppRoute: () => route }))
// The page knows its account already.
vi.mock('@kit/states/jotai/contexts/accountSelector', () => ({ HomeAccountSelectorProviderMirror: Fragment }))

const token = { info: { address: '', symbol: 'BTC', name: 'Bitcoin', decimals: 8, isNative: true } }
const product = { accountId: 'hd-1--0', networkId: 'btc--0', symbol: 'BTC', provider: 'pool' }

// The limits are 0.5 and 1.5 in each case. With a balance of 0.3, Max orders everything and sets
// withdrawAll; with 2, it stops at 1.5 without that mark. Typing 0.5 of 0.9 would leave 0.4, less
// than the minimum, and so brings up the warning.
it.each([
  ['one position', { identity: 'second' }, '0.7', undefined, { amount: '0.2', identity: 'second' }],
  ['a rest below the minimum', {}, '0.3', 'Max', { amount: '0.3', withdrawAll: true }],
  ['a part that leaves too little', {}, '0.9', '0.5', { amount: '0.5' }],
  ['no more than can come now', {}, '2', 'Max', { amount: '1.5' }],
])('orders %s', async (_, more, balanceParsed, typed, order) => {
  // The promise stays open, so nothing that follows a built order runs within the test.
  const build = vi.fn((_order: unknown) => new Promise(() => {}))
  const answers: Record<string, (query: unknown) => unknown> = {
    getEarnAccount: () => ({ accountId: product.accountId, accountAddress: 'bc1', account: {} }),
    getManagePage: () => ({
      token: { ...token, balanceParsed: '0' },
      providerDetail: { code: 'pool', name: 'Pool' },
      stakeTag: '',
      deposit: {},
      withdraw: { balanceParsed, minAmount: '0.5', maxAmount: '1.5' },
    }),
    getWithdrawList: () => ({
      items: [
        { id: 'first', amount: '0.5' },
        { id: 'second', amount: '0.2' },
      ],
    }),
    // An amount of 0.3 passes only together with withdrawAll; alone it is refused.
    checkAmount: (query) => {
      const { amount, withdrawAll } = Object(query)
      return withdrawAll || Number(amount) >= 0.5 ? { code: 0 } : { code: 1, message: 'At least 0.5' }
    },
    buildUnstakeTransaction: build,
  }
  // A call that the table doesn't list resolves to undefined.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, query) =>
    answers[key.replace('serviceStaking.', '')]?.(query),
  )
  route.params = { ...product, ...more }
  const { unmount } = renderPage(Withdraw)
  const input = await screen.findByRole('textbox', { name: 'Amount' })
  if (typed === 'Max') fireEvent.click(screen.getByText('Max'))
  else if (typed) fireEvent.change(input, { target: { value: typed } })
  expect(screen.queryAllByText(/^Less than 0.5 BTC would be left/)).toHaveLength(typed === '0.5' ? 1 : 0)
  // The click is repeated until an order is built, as an early one may come before the page is
  // ready for it.
  await waitFor(() => {
    fireEvent.click(screen.getByRole('button', { name: 'Withdraw' }))
    expect(build).toHaveBeenCalled()
  })
  const { amount, identity, withdrawAll } = Object(build.mock.calls[0]?.[0])
  expect({ amount, identity, withdrawAll }).toEqual({ identity: undefined, withdrawAll: undefined, ...order })
  unmount()
})
