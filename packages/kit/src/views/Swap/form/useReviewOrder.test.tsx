import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import { expect, it } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ProviderJotaiContextSwap, swapQuoteListAtom } from '@kit/states/jotai/contexts/swap'
import { useReviewOrder } from './useReviewOrder'

function Form() {
  const review = useReviewOrder({ isModalPage: false, onDone: () => undefined })
  return <button onClick={() => void review()}>Review</button>
}

it('asks about a high network cost also after a tip, which may be about anything', async () => {
  const token = createSwapToken({})
  const store = createStore()
  store.set(swapQuoteListAtom(), [
    {
      info: { provider: 'one', providerName: 'One' },
      fromTokenInfo: token,
      toTokenInfo: token,
      toAmount: '1',
      quoteShowTip: { title: 'Good to know' },
      networkCostExceedInfo: { cost: '9', exceedPercent: '60' },
    },
  ])
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <ProviderJotaiContextSwap store={store}>
        <Form />
      </ProviderJotaiContextSwap>
    </ThemeProvider>,
  )
  fireEvent.click(await screen.findByRole('button', { name: 'Review' }))
  await screen.findByText('Good to know')
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }))
  await waitFor(() => expect(screen.getByRole('dialog').textContent).toContain('60%'))
})
