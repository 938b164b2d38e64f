import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { retry } from '@shared/helpers/retry'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapOrderPlacement } from '@shared/types/swapRequests'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { unhideToken } from '../../token/unhideToken'
import { buildSwapHistoryItem } from '../history/buildSwapHistoryItem'
import type { OrderToKeep } from './describeSignedOrder'
import { isAnswerLost } from './isAnswerLost'
import { keepSignedOrder } from './keepSignedOrder'

/**
 * Hands over an order that its owner has signed, and follows it from then on. Sent once more with the same signature, it
 * is still one order.
 */
export async function placeLimitOrder({
  backgroundApi,
  swapInfo,
  signature,
  receivingAccountId: accountId,
  ...signed
}: Pick<SwapOrderPlacement, 'signature'> &
  OrderToKeep & {
    backgroundApi: BackgroundApi
    /** Of an order at today's price: it stands among the swaps. */
    swapInfo?: SwapTxInfo
    /** Missing if somebody else gets what is bought. */
    receivingAccountId?: string
  }): Promise<{ orderId: string }> {
  const { callServer, serviceSwap } = backgroundApi
  const { networkId, provider, userAddress, order, indexedAccountId, otherWalletTypeAccountId } = signed
  const placement = { networkId, provider, userAddress, order, signature, signingScheme: 'eip712' } as const
  const orderId = await keepSignedOrder({ ...signed, backgroundApi, isSwap: swapInfo !== undefined })
  if (swapInfo) {
    await serviceSwap.addSwapHistoryItem(await buildSwapHistoryItem({ backgroundApi, swapInfo, orderId }))
  } else {
    const { networkId: receivingNetworkId, contractAddress: address } = signed.toToken
    void unhideToken({ backgroundApi, accountId, networkId: receivingNetworkId, address })
  }
  try {
    await retry({
      run: () => callServer('placeLimitOrder', placement),
      retries: 2,
      firstWaitMs: 500,
      shouldRetry: isAnswerLost,
    })
    return { orderId }
  } catch (error) {
    // The signature is out, whatever was answered.
    const button = appLocale.intl.formatMessage({ id: ETranslations.global_retry })
    throw new KelvraError({
      key: ETranslations.limit_order_unsure,
      info: { button },
      appendedMessage: getErrorText(error),
    })
  } finally {
    // Also after a failure: an order that stands unseen is filled, and the user places another one.
    if (!swapInfo) void serviceSwap.swapLimitOrdersFetchLoop(indexedAccountId, otherWalletTypeAccountId, true)
  }
}
