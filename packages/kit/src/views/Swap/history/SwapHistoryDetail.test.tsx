import { render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { SwapHistoryDetail } from './SwapHistoryDetail'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

it('says until when a signed order can still be filled', async () => {
  const { signedOrders, swapHistory } = backgroundApiProxy.simpleDb
  const orderId = 'order'
  const expiredAt = Date.now() + 3_600_000
  const order = { orderId, expiredAt } as SwapLimitOrder
  await signedOrders.addOrder({ owner: {}, isSwap: true, order })
  await swapHistory.addSwapHistoryItem(createSwapHistoryItem({ orderId, useOrderId: true }))
  render(
    <RawIntlProvider value={appLocale.intl}>
      <SwapHistoryDetail orderId={orderId} />
    </RawIntlProvider>,
  )
  const time = formatDate(expiredAt, { hideSeconds: true })
  const notice = await screen.findByText(/go through until/)
  expect(notice.textContent).toContain(time)
})

it.each([
  ['https://bridge.example/sent', 1],
  // It would begin a connection in the name of the wallet.
  ['wc:topic@2?relay-protocol=irn&symKey=00', 0],
])('leads to %s only if that is a web page', async (supportUrl, pages) => {
  const { swapHistory } = backgroundApiProxy.simpleDb
  const item = createSwapHistoryItem({ txId: supportUrl })
  await swapHistory.addSwapHistoryItem({ ...item, swapInfo: { ...item.swapInfo, supportUrl } })
  render(
    <RawIntlProvider value={appLocale.intl}>
      <SwapHistoryDetail txId={supportUrl} />
    </RawIntlProvider>,
  )
  await screen.findByText('One')
  expect(screen.queryAllByRole('button', { name: 'View at the provider' })).toHaveLength(pages)
})
