import { render, screen, waitFor } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { inAppNotificationAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ESwapLimitOrderStatus } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { ApprovalAlert } from './ApprovalAlert'

vi.mock('@kit/states/jotai/contexts/accountSelector', () => ({
  useActiveAccount: () => ({ activeAccount: { ready: true, indexedAccount: { id: 'me' } } }),
}))

it('counts an open order that another device placed before it warns of the approval', async () => {
  const token = createSwapToken({ decimals: 0 })
  const elsewhere = {
    orderId: 'elsewhere',
    status: ESwapLimitOrderStatus.OPEN,
    fromTokenInfo: token,
    toTokenInfo: token,
    fromAmount: '1',
    toAmount: '1',
  } as SwapLimitOrder
  const look = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => {
    if (name !== 'serviceSwap.swapLimitOrdersFetchLoop') return undefined
    await inAppNotificationAtom.set((state) => ({ ...state, swapLimitOrders: [elsewhere] }))
    return undefined
  })
  const quote = { info: { provider: 'one', providerName: 'One' }, fromTokenInfo: token, toTokenInfo: token }
  const approve = (amount: string) => ({
    ...quote,
    fromAmount: '2',
    allowanceResult: { allowanceTarget: '0xspender', amount },
  })
  const { rerender } = render(<ApprovalAlert quote={approve('3')} />, { wrapper: ThemeProvider })
  await waitFor(() => expect(look).toHaveBeenCalled())
  await waitFor(() => expect(screen.queryByText(/covers more/)).toBeNull())
  rerender(<ApprovalAlert quote={approve('4')} />)
  await screen.findByText(/covers more/)
})
