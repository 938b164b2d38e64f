/*
 * Builds the typed message that ends one limit order, has the account sign it through serviceSend,
 * and returns the signature with the name of its scheme. The order's chain and id are checked
 * first, so a mismatch throws before a signature is requested. Handing the signature on is left to
 * the caller.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { eip712DomainFields } from '@shared/constants/eip712DomainFields'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'

/**
 * These names and types are hashed into what is signed: renaming a field gives a signature for a
 * different message.
 */
const types = {
  EIP712Domain: eip712DomainFields,
  OrderCancellations: [{ name: 'orderUids', type: 'bytes[]' }],
}

/**
 * Has the owner sign that an order ends. What is signed is put together here: a message that came whole from the server
 * could as well be a new order.
 */
export async function signLimitOrderCancellation({
  backgroundApi: { serviceSend },
  accountId,
  order: { orderId, networkId, domain },
}: {
  backgroundApi: BackgroundApi
  accountId: string
  order: Pick<SwapLimitOrder, 'orderId' | 'networkId' | 'domain'>
}): Promise<{ signature: string; signingScheme: 'eip712' }> {
  const { name, version, chainId, verifyingContract } = domain
  // The id goes into a bytes[] field, so it must be 0x plus at least one hex digit.
  if (String(chainId) !== networkHelpers.getNetworkChainId({ networkId }) || !/^0x[\da-f]+$/i.test(orderId)) {
    throw new KelvraLocalError('This order can’t be cancelled with a signature')
  }
  // The domain's four fields are picked by name, so anything else the order's domain carries stays
  // out of the signed data.
  const typedData = {
    types,
    primaryType: 'OrderCancellations',
    domain: { name, version, chainId, verifyingContract },
    message: { orderUids: [orderId] },
  }
  const unsignedMessage = { type: EMessageTypesEth.TYPED_DATA_V4, message: JSON.stringify(typedData) }
  const reason = EReasonForNeedPassword.CreateTransaction
  const signature = await serviceSend.signMessage({ accountId, networkId, unsignedMessage, reason })
  return { signature, signingScheme: 'eip712' }
}
