/*
 * Wraps requests to the exchange so that the outcome is logged, whether they succeed or fail, and
 * then handed on unchanged. Both exported functions add just a way of writing and leave the rest
 * to `logCall`, which takes the active account, runs the call, and returns its reply or throws its
 * error again.
 */
import { perpsActiveAccountAtom } from '@background/states/atoms'
import { defaultLogger } from '@shared/logger/defaultLogger'
import {
  dispatchHyperLiquidOrderLog,
  extractHyperLiquidErrorResponse,
  serializeHyperLiquidError,
} from '@shared/logger/scopes/HyperLiquidScene'

type Call<Reply> = {
  request: object
  extra?: object
  /** Written down in place of the reply. */
  response?: object
  call: () => Promise<Reply>
}

type Action =
  | 'setReferrer'
  | 'approveBuilderFee'
  | 'approveAgent'
  | 'removeAgent'
  | 'cancelOrder'
  | 'updateLeverage'
  | 'updateIsolatedMargin'
  | 'withdraw'

async function logCall<Reply>({
  call,
  write,
  response: summary,
  ...entry
}: Call<Reply> & { write: (payload: object) => void }): Promise<Reply> {
  // Read before the call starts, so the entry names the account that was active then, even if the
  // user switches while the reply is on its way.
  const { accountId, accountAddress } = await perpsActiveAccountAtom.get()
  const context = { accountId, accountAddress, ...entry }
  try {
    const response = await call()
    // The summary replaces the reply in the log alone; the caller still gets the full reply.
    write({ ...context, response: summary ?? response })
    return response
  } catch (error) {
    write({
      ...context,
      response: extractHyperLiquidErrorResponse(error),
      error: serializeHyperLiquidError(error),
    })
    throw error
  }
}

/** Makes a call and writes down what was asked and what came of it. */
export const logExchangeCall = <Reply>({
  action,
  ...call
}: Call<Reply> & { action: Action }): Promise<Reply> =>
  logCall({ ...call, write: (payload) => void defaultLogger.perp.hyperliquid[action](payload) })

export const logOrders = <Reply>({ action, ...call }: Call<Reply> & { action?: string }): Promise<Reply> =>
  logCall({
    ...call,
    write: (payload) =>
      dispatchHyperLiquidOrderLog({ scene: defaultLogger.perp.hyperliquid, action, payload }),
  })
