/*
 * Joins the swap's actions, which are written as plain functions in modules of their own, into one
 * object behind one hook. Each wrapper made by `contextAtomMethod` hands its function `get` and
 * `set`, so callers pass only the arguments after these two. State that the actions share lies in
 * atoms and not in fields of this class.
 */
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { swapLoadAllNetworkTokenList } from './allNetworkTokens'
import { contextAtomMethod, useSwapContextData } from './atoms'
import { forgetValues } from './forgetValues'
import { cleanLimitOrderMarketPriceInterval, limitOrderMarketPriceIntervalAction } from './marketPrices'
import { needChangeToken } from './needChangeToken'
import * as quotes from './quotes'
import * as tokens from './tokens'
import { checkSwapWarning } from './warnings'

export class ContextJotaiActionsSwap extends ContextJotaiActionsBase {
  selectFromToken = contextAtomMethod(tokens.selectFromToken)
  selectToToken = contextAtomMethod(tokens.selectToToken)
  alternationToken = contextAtomMethod(tokens.alternationToken)
  swapTypeSwitchAction = contextAtomMethod(tokens.swapTypeSwitchAction)
  swapForWrapped = contextAtomMethod(tokens.swapForWrapped)
  /**
   * This check takes the choice alone, so the wrapper drops `get` and `set`. Inside the arrow the
   * name means the imported function, as a class field is reached only through `this`.
   */
  needChangeToken = contextAtomMethod((_get, _set, choice: Parameters<typeof needChangeToken>[0]) =>
    needChangeToken(choice),
  )
  syncNetworksSort = contextAtomMethod(tokens.syncNetworksSort)
  catchSwapTokensMap = contextAtomMethod(tokens.catchSwapTokensMap)
  tokenListFetchAction = contextAtomMethod(tokens.tokenListFetchAction)
  loadSwapSelectTokenDetail = contextAtomMethod(tokens.loadSwapSelectTokenDetail)
  /**
   * While a load for the same account runs, another call returns at once, so its end doesn't mean
   * that the list is there.
   */
  swapLoadAllNetworkTokenList = contextAtomMethod(swapLoadAllNetworkTokenList)
  forgetValues = contextAtomMethod(forgetValues)

  quoteAction = contextAtomMethod(quotes.quoteAction)
  quoteEventHandler = contextAtomMethod(quotes.quoteEventHandler)
  closeQuoteEvent = contextAtomMethod(quotes.closeQuoteEvent)
  cleanQuoteInterval = contextAtomMethod(quotes.cleanQuoteInterval)

  checkSwapWarning = contextAtomMethod(checkSwapWarning)
  limitOrderMarketPriceIntervalAction = contextAtomMethod(limitOrderMarketPriceIntervalAction)
  cleanLimitOrderMarketPriceInterval = contextAtomMethod(cleanLimitOrderMarketPriceInterval)
}

/** Each form has timers and requests of its own. */
export const useSwapActions = createActionsHook({
  actions: new ContextJotaiActionsSwap(),
  useContextData: useSwapContextData,
})
