/*
 * Renders 25 payouts, follows the number of rows through two presses, and then takes the token
 * away from the same mounted list.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { appLocale } from '@shared/locale/appLocale'
import { RewardHistoryList } from './RewardHistoryList'

// Answers the request for networks with an empty list, so that the test needs no server.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const onChain = { address: '0xa', networkId: 'evm--1' }
const token = {
  ...onChain,
  name: 'Dollar',
  symbol: 'TUSD',
  decimals: 18,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
}
const paid = {
  ...onChain,
  token,
  createdAt: '2026-01-01T00:00:00Z',
  isPaid: true,
  amount: '1',
  fiatValue: '1',
}
/**
 * Each payout gets its own tx, since the list uses it as the key. With 25, the last step is a
 * partial one: 10, 20, then 25.
 */
const history = Array.from({ length: 25 }, (_, at) => ({ ...paid, tx: `0x${at}` }))

test('shows ten payouts more at each press, and none without their token', () => {
  const { rerender } = render(<RewardHistoryList history={history} token={token} />, {
    wrapper: ({ children }) => <RawIntlProvider value={appLocale.intl}>{children}</RawIntlProvider>,
  })
  const count = () => screen.queryAllByText(/TUSD$/).length
  expect(count()).toBe(10)
  fireEvent.click(screen.getByText('Show more'))
  expect(count()).toBe(20)
  fireEvent.click(screen.getByText('Show more'))
  expect([count(), screen.queryByText('Show more')]).toEqual([25, null])
  // The payouts are still there, but without a token the empty notice replaces them all.
  rerender(<RewardHistoryList history={history} />)
  expect([count(), document.body.textContent]).toEqual([0, 'No data'])
})
