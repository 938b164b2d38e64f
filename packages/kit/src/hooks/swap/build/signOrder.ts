import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { eip712DomainFields } from '@shared/constants/eip712DomainFields'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { KelvraLocalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import { buildSwapInfo } from './describeOrder'
import type { SwapOrder } from './SwapOrder'

/** What the exchange's contract takes for an order. */
const types = {
  EIP712Domain: eip712DomainFields,
  Order: [
    { name: 'sellToken', type: 'address' },
    { name: 'buyToken', type: 'address' },
    { name: 'receiver', type: 'address' },
    { name: 'sellAmount', type: 'uint256' },
    { name: 'buyAmount', type: 'uint256' },
    { name: 'validTo', type: 'uint32' },
    { name: 'appData', type: 'bytes32' },
    { name: 'feeAmount', type: 'uint256' },
    { name: 'kind', type: 'string' },
    { name: 'partiallyFillable', type: 'bool' },
    { name: 'sellTokenBalance', type: 'string' },
    { name: 'buyTokenBalance', type: 'string' },
  ],
}

const writeTypedData = ({ domain, message }: SwapOrderToSign): string =>
  JSON.stringify({ types, primaryType: 'Order', domain, message })

/** Signs an order that the exchange fills by itself. One that isn't as reviewed is shown whole first. */
export async function signOrder({
  order,
  askForSignature,
  onProgress,
}: {
  order: SwapOrder
  askForSignature: SignatureConfirm['navigationToMessageConfirmAsync']
  onProgress: (text: ETranslations) => void
}): Promise<{ orderId: string }> {
  const { serviceSend, serviceSwap } = backgroundApiProxy
  const { quote, accountId, networkId, address } = order
  const toSign = quote.swapShouldSignedData
  if (!toSign) throw new KelvraLocalError('The provider has built no order')
  const { isAsReviewed, warnings } = await serviceSwap.checkOrderToSign(order)
  const unsignedMessage = { type: EMessageTypesEth.TYPED_DATA_V4, message: writeTypedData(toSign) }
  onProgress(ETranslations.swap_process_sign_and_sent_tx)
  const signature = isAsReviewed
    ? await serviceSend.signMessage({ accountId, networkId, unsignedMessage })
    : await askForSignature({ accountId, networkId, unsignedMessage, warnings })
  return serviceSwap.placeLimitOrder({
    indexedAccountId: order.indexedAccountId,
    otherWalletTypeAccountId: order.indexedAccountId ? undefined : accountId,
    networkId,
    provider: quote.info.provider,
    userAddress: address,
    order: toSign.message,
    signature,
    // At today's price, it stands among the swaps.
    ...(quote.protocol !== EProtocolOfExchange.LIMIT && { swapInfo: buildSwapInfo(order) }),
  })
}
