import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { askToRepeat } from '@kit/utils/askToRepeat'
import { swapOfferLifetime } from '@shared/constants/swap'
import { swapOrderTypes as types } from '@shared/constants/swapOrderTypes'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { KelvraError, UnreadableAnswerError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import { buildSwapInfo } from './describeOrder'
import type { SwapOrder } from './SwapOrder'
import { waitForUser } from './waitForUser'

const writeTypedData = ({ domain, message }: SwapOrderToSign): string =>
  JSON.stringify({ types, primaryType: 'Order', domain, message })

/**
 * Signs an order that the exchange fills by itself. One that isn't as reviewed is shown whole first. Gives nothing when
 * the same order stands already, and the user thinks better of it.
 */
export async function signOrder({
  order,
  begunAt,
  isWanted,
  askForSignature,
  onProgress,
}: {
  order: SwapOrder
  /** When the user asked for it. */
  begunAt: number
  /** Whether whoever asked is still there. */
  isWanted: () => boolean
  askForSignature: SignatureConfirm['navigationToMessageConfirmAsync']
  onProgress: (text: ETranslations) => void
}): Promise<{ orderId: string } | undefined> {
  const { serviceSend, serviceSwap } = backgroundApiProxy
  const { quote, accountId, networkId, address } = order
  const toSign = quote.swapShouldSignedData
  if (!toSign) throw new UnreadableAnswerError('The provider has built no order')
  const { isAsReviewed, warnings } = await serviceSwap.checkOrderToSign(order)
  const toPlace = {
    indexedAccountId: order.indexedAccountId,
    otherWalletTypeAccountId: order.indexedAccountId ? undefined : accountId,
    networkId,
    provider: quote.info.provider,
    userAddress: address,
    order: toSign.message,
    domain: toSign.domain,
    fromToken: quote.fromTokenInfo,
    toToken: quote.toTokenInfo,
  }
  const sameText = appLocale.intl.formatMessage({ id: ETranslations.send_same_call })
  if ((await serviceSwap.hasSameOrder(toPlace)) && !(await askToRepeat(sameText, isWanted))) return undefined
  const unsignedMessage = { type: EMessageTypesEth.TYPED_DATA_V4, message: writeTypedData(toSign) }
  onProgress(ETranslations.swap_process_sign_and_sent_tx)
  if (isAsReviewed) await waitForUser({ begunAt })
  const askedAt = Date.now()
  const signature = isAsReviewed
    ? await serviceSend.signMessage({ accountId, networkId, unsignedMessage, isWanted })
    : await askForSignature({ accountId, networkId, unsignedMessage, warnings })
  // Its page may have waited for hours. Nobody has the signature yet.
  if (Math.abs(Date.now() - askedAt) > swapOfferLifetime) {
    throw new KelvraError({ key: ETranslations.swap_review_changed })
  }
  return serviceSwap.placeLimitOrder({
    ...toPlace,
    signature,
    receivingAccountId: order.receivingAccountId,
    // At today's price, it stands among the swaps.
    ...(quote.protocol !== EProtocolOfExchange.LIMIT && { swapInfo: buildSwapInfo(order) }),
  })
}
