import { render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, it } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { SwapHistoryDetail } from './SwapHistoryDetail'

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
