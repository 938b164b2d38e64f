/*
 * Runs the review hook behind a real button, with real dialogs and a fresh store for each case,
 * and checks what stands between an offer and its review. The cases follow the path of the hook: a
 * payout that is refused, the tip, the question about network cost, and at last the slippage that
 * the order carries. Only the content of the review is replaced, by a line that tells the order's
 * slippage.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { createStore } from 'jotai'
import { expect, it, onTestFinished, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { buildSingletonWalletRecord } from '@background/dbs/local/wallets/buildSingletonWalletRecord'
import { settingsAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createAccount } from '@chains/testing/testVault'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import {
  ProviderJotaiContextSwap,
  swapAccountsAtom,
  swapQuoteListAtom,
  swapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { ESwapDirectionType, ESwapSlippageSegmentKey, ESwapTabSwitchType } from '@shared/enums/swap'
import { KelvraError } from '@shared/errors'
import type { DBWallet } from '@shared/types/dbWallet'
import type { SwapToken } from '@shared/types/swapToken'
import { useReviewOrder } from './useReviewOrder'

// Makes the order itself visible: the text appears only once the review has opened, and shows the
// slippage that would be sent rather than one meant for display.
vi.mock('../review/PreSwapDialogContent', () => ({
  PreSwapDialogContent: ({ order }: { order: SwapOrder }) => <p>{`May lose ${order.slippage}%`}</p>,
}))

/**
 * Bound before any spy takes the method's place, so that a mocked version can pass other calls on
 * without calling itself.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)

function Form() {
  const review = useReviewOrder({ isModalPage: false, onDone: () => undefined })
  return <button onClick={() => void review()}>Review</button>
}

/**
 * The store has to be filled before this is called, since the click follows as soon as the button
 * is there. The overlay container is rendered beside the form, as the dialogs need a place to
 * appear in.
 */
const openForm = async (store: ReturnType<typeof createStore>) => {
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <ProviderJotaiContextSwap store={store}>
        <Form />
      </ProviderJotaiContextSwap>
    </ThemeProvider>,
  )
  fireEvent.click(await screen.findByRole('button', { name: 'Review' }))
}

it('asks about a high network cost also after a tip, which may be about anything', async () => {
  const token = createSwapToken({})
  const store = createStore()
  // No accounts are set, because both questions come before openReview needs them. The offer names
  // no protocol, so the server's 60 percent is taken as it is.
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
  await openForm(store)
  await screen.findByText('Good to know')
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }))
  // Continuing past the tip must lead to the second question and not straight to the review.
  await waitFor(() => expect(screen.getByRole('dialog').textContent).toContain('60%'))
})

/**
 * An account with the same address in all its forms, marked as valid on the token's network. It
 * has no wallet; a case that needs one adds it.
 */
const createOwner = ({ networkId }: SwapToken) => {
  const address = '0xme'
  const detail = { address, displayAddress: address, normalizedAddress: address, baseAddress: address }
  const addressDetail = { ...detail, networkId, isValid: true, allowEmptyAddress: false }
  const account = { ...createAccount({ id: `watching--60--${address}`, address }), addressDetail }
  const names = { accountName: '', deriveType: '', deriveInfoItems: [] }
  return { address, accountInfo: { ready: true, isOthersWallet: true, account, ...names } }
}

// Without a wallet, useCheckPayout passes no owner, and the general reason appears. With one, the
// same answer leads to advice on what to add first. An error that is thrown shows its own message.
it.each([
  ['lacksToken', /can’t hold this token yet/],
  ['lacksToken', 'Add ETH first', buildSingletonWalletRecord({ walletId: 'watching' })],
  [new KelvraError('Send at least 1 XRP'), 'Send at least 1 XRP'],
])('reviews no swap that couldn’t pay out: %s', async (answer, reason, wallet?: DBWallet) => {
  // Only the payout check gets a made-up answer; any other call goes to the real background.
  const answers = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key !== 'serviceSwap.checkPayout') return ask(key, ...args)
    if (answer instanceof Error) throw answer
    return answer
  })
  // Registered before the first expectation, so that the spy is also removed when the case fails.
  onTestFinished(() => void answers.mockRestore())
  const token = createSwapToken({})
  const { accountInfo, ...names } = createOwner(token)
  const owner = { ...names, accountInfo: { ...accountInfo, wallet: wallet && { ...wallet, walletOrder: 1 } } }
  const store = createStore()
  store.set(swapAccountsAtom(), { [ESwapDirectionType.FROM]: owner, [ESwapDirectionType.TO]: owner })
  const info = { provider: 'one', providerName: 'One' }
  store.set(swapQuoteListAtom(), [{ info, fromTokenInfo: token, toTokenInfo: token, toAmount: '1' }])
  await openForm(store)
  expect(await screen.findByText(reason)).toBeTruthy()
  // The reason alone wouldn't prove that the review stayed closed.
  expect(screen.queryByText(/May lose/)).toBeNull()
})

// All three start from a custom slippage of 20. The swap keeps it, an offer without slippage
// support falls back to the automatic 0.5, and the limit order gets 0.
it.each([
  ['a swap', ESwapTabSwitchType.SWAP, false, 20],
  ['an offer that takes no slippage', ESwapTabSwitchType.SWAP, true, 0.5],
  ['a limit order', ESwapTabSwitchType.LIMIT, false, 0],
])('lets %s lose no more than a page shows', async (_, swapType, unSupportSlippage, slippage) => {
  // The chosen slippage lives in the global settings, not in the form's store, and so is set apart
  // from it.
  await settingsAtom.set((settings) => ({
    ...settings,
    swapSlippagePercentageMode: ESwapSlippageSegmentKey.CUSTOM,
    swapSlippagePercentageCustomValue: 20,
  }))
  const token = createSwapToken({})
  const owner = createOwner(token)
  const store = createStore()
  // The offers carry no protocol, so the 0 of the limit case can only come from the chosen tab.
  store.set(swapTypeSwitchAtom(), swapType)
  store.set(swapAccountsAtom(), { [ESwapDirectionType.FROM]: owner, [ESwapDirectionType.TO]: owner })
  store.set(swapQuoteListAtom(), [
    {
      info: { provider: 'one', providerName: 'One' },
      fromTokenInfo: token,
      toTokenInfo: token,
      toAmount: '1',
      unSupportSlippage,
    },
  ])
  await openForm(store)
  await screen.findByText(`May lose ${slippage}%`)
})
