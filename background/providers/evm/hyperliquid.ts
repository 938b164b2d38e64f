/*
 * Serves the requests of the HyperLiquid page: one function refuses requests from elsewhere by
 * throwing, one has the webview service approve the builder fee, and one logs orders. They share
 * no state and don't call one another, so a caller has to run the origin check first. What the
 * page sends is read field by field, and text that is missing or of another type becomes an empty
 * string.
 */
import { web3Errors } from '@bridge/web3Errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { HYPER_LIQUID_ORIGIN } from '@shared/constants/perps'
import { getErrorText } from '@shared/errors/getErrorText'
import { readFields } from '@shared/helpers/readFields'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DappRequest } from '@shared/types/dappRequest'

/** Only the exchange's page that the app itself has opened may ask this. */
export function ensureHyperLiquidOrigin({ origin, data }: DappRequest): void {
  if (origin !== HYPER_LIQUID_ORIGIN) {
    throw web3Errors.rpc.invalidRequest(`Unsupported origin: ${origin || 'unknown origin'}.`)
  }
  // The key must be there and hold exactly true: 1 or 'true' is refused.
  if (!('$$isKelvraBuiltInPerpRequest' in data) || data.$$isKelvraBuiltInPerpRequest !== true) {
    throw web3Errors.rpc.invalidRequest('Should be called by Kelvra built in hyperliquid')
  }
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')

export async function checkHyperLiquidUser({
  backgroundApi: { serviceApp, serviceWebviewPerp },
  request,
  user,
}: {
  backgroundApi: BackgroundApi
  request: DappRequest
  user: unknown
}): Promise<unknown> {
  const { userAddress, chainId, shouldApproveBuilderFee } = readFields(user)
  try {
    return await serviceWebviewPerp.approveBuilderFeeIfRequired({
      request,
      userAddress: textOf(userAddress),
      chainId,
      skipApproveAction: !shouldApproveBuilderFee,
    })
  } catch (error) {
    // The toast tells the user, and the rethrow lets the caller fail as well.
    serviceApp.showToast({ method: 'error', title: getErrorText(error) })
    throw error
  }
}

/** Other calls than orders aren't logged. */
export function logHyperLiquidOrder(event: unknown): void {
  const { apiPayload, userAddress, chainId, errorMessage } = readFields(event)
  const { action: given, nonce } = readFields(apiPayload)
  const action = readFields(given)
  if (action.type !== 'order') return
  const builder = readFields(action.builder)
  // A missing fee turns into NaN and is logged as 0.
  defaultLogger.perp.common.placeOrder({
    userAddress: textOf(userAddress),
    chainId,
    builderAddress: textOf(builder.b),
    builderFee: Number(builder.f) || 0,
    grouping: textOf(action.grouping),
    orders: Array.isArray(action.orders) ? action.orders : [],
    nonce,
    errorMessage: textOf(errorMessage),
  })
}
