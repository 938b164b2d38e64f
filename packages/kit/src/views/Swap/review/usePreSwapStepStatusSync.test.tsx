import { render, screen } from '@testing-library/react'
import { createStore } from 'jotai'
import { expect, it } from 'vitest'
import { inAppNotificationAtom } from '@background/states/atoms'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { SwapStepList } from '@kit/components/SwapStepList/SwapStepList'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import {
  ProviderJotaiContextSwap,
  swapPreSwapStateAtom,
  useSwapPreSwapStateAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus, ESwapStepType, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { ReviewTitle } from './ReviewTitle'
import { usePreSwapStepStatusSync } from './usePreSwapStepStatusSync'

function Sheet() {
  usePreSwapStepStatusSync()
  const [{ steps }] = useSwapPreSwapStateAtom()
  return (
    <>
      <h1>
        <ReviewTitle />
      </h1>
      <SwapStepList steps={steps} />
    </>
  )
}

it('says that the coins are gone where a provider paid nothing out', async () => {
  const firstTxId = '0xpaid'
  const item = createSwapHistoryItem({ firstTxId, isPaid: true })
  await inAppNotificationAtom.set((state) => ({
    ...state,
    swapHistoryPendingList: [{ ...item, status: ESwapTxHistoryStatus.FAILED }],
  }))
  const store = createStore()
  const step = { type: ESwapStepType.SEND_TX, status: ESwapStepStatus.PENDING, txHash: firstTxId }
  store.set(swapPreSwapStateAtom(), { steps: [step], preSwapData: {} })
  render(
    <ThemeProvider>
      <ProviderJotaiContextSwap store={store}>
        <Sheet />
      </ProviderJotaiContextSwap>
    </ThemeProvider>,
  )
  await screen.findByText(/^Your coins were sent, but One hasn’t paid out/)
  expect(screen.getByRole('heading').textContent).toBe('Swap failed')
})
