import type { ReactElement } from 'react'
import { act, render } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsValuePersistAtom } from '@background/states/atoms'
import { createSwapHistoryItem, createSwapToken } from '@background/testing/createSwapHistoryItem'
import { MovedAssetItem } from '@kit/views/Swap/history/MovedAssetItem'
import { SwapTxHistoryListCell } from '@kit/views/Swap/history/SwapTxHistoryListCell'
import { LimitOrderCard } from '@kit/views/Swap/limit/LimitOrderCard'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { TokenListItem } from '../TokenListItem/TokenListItem'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const swap = createSwapHistoryItem({})
const order: SwapLimitOrder = {
  orderId: '0xab',
  status: ESwapLimitOrderStatus.OPEN,
  networkId: 'evm--1',
  provider: 'one',
  payAddress: '0xpayer',
  receiveAddress: '0xpayer',
  kind: ESwapQuoteKind.SELL,
  fromTokenInfo: createSwapToken({ decimals: 0 }),
  toTokenInfo: createSwapToken({ decimals: 0 }),
  fromAmount: '40',
  toAmount: '2000',
  executedSellAmount: '0',
  executedBuyAmount: '0',
  partiallyFillable: true,
  createdAt: 1,
  expiredAt: 2,
  domain: { name: '', version: '', chainId: 1, verifyingContract: '0x' },
}
const value = { value: '2000', currency: '$' }

afterEach(() => settingsValuePersistAtom.set({ hideValue: false }))

it.each<{ name: string; row: ReactElement; isKept?: boolean }>([
  { name: 'a token', row: <TokenListItem tokenSymbol="ETH" balance="2000" valueProps={value} /> },
  { name: 'a swap', row: <SwapTxHistoryListCell item={swap} onPress={vi.fn()} /> },
  {
    name: 'what a swap brought',
    row: <MovedAssetItem token={createSwapToken({})} amount="2000" direction={EDecodedTxDirection.IN} />,
  },
  { name: 'a limit order', row: <LimitOrderCard item={order} onPress={vi.fn()} /> },
  { name: 'an order to cancel', row: <LimitOrderCard item={order} hiddenCancelIcon />, isKept: true },
])('hides the amounts of $name, unless they have to be confirmed', async ({ row, isKept = false }) => {
  const { container } = render(
    <IntlProvider locale="en" onError={vi.fn()}>
      {row}
    </IntlProvider>,
  )
  expect(container.textContent).toContain('2,000')
  await act(() => settingsValuePersistAtom.set({ hideValue: true }))
  expect(container.textContent?.includes('2,000')).toBe(isKept)
})
