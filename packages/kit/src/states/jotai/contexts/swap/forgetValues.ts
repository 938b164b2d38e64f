import type { Getter, Setter } from 'jotai'
import type { SwapToken } from '@shared/types/swapToken'
import {
  swapAllNetworkActionLockAtom,
  swapAllNetworkTokenListMapAtom,
  swapFromTokenAmountAtom,
  swapQuoteActionLockAtom,
  swapQuoteListAtom,
  swapReplacedCoinAtom,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  swapTokenMapAtom,
  swapToTokenAmountAtom,
  swapValuesAtom,
  type SwapAmount,
} from './atoms'
import { cleanQuoteInterval, closeQuoteEvent } from './quotes'

const withoutValues = (token: SwapToken | undefined) =>
  token && { ...token, price: undefined, fiatValue: undefined }

/** An equal amount, but a new one: it is asked about again. What an offer filled in goes with the offer. */
const askAgain = ({ value, isInput }: SwapAmount) => ({ value: isInput ? value : '', isInput })

/** For another currency, in which they would look like other amounts. Those on their way don't count any more. */
export function forgetValues(get: Getter, set: Setter): void {
  set(swapValuesAtom(), {})
  set(swapTokenMapAtom(), { updatedAt: 0 })
  set(swapAllNetworkTokenListMapAtom(), {})
  set(swapAllNetworkActionLockAtom(), {})
  set(swapSelectFromTokenAtom(), withoutValues)
  set(swapSelectToTokenAtom(), withoutValues)
  set(swapReplacedCoinAtom(), withoutValues)
  cleanQuoteInterval(get, set)
  closeQuoteEvent(get, set)
  set(swapQuoteListAtom(), [])
  set(swapQuoteActionLockAtom(), { actionLock: false })
  set(swapFromTokenAmountAtom(), askAgain)
  set(swapToTokenAmountAtom(), askAgain)
}
