import { TypedDataEncoder, concat, toBeHex, verifyTypedData } from 'ethers'
import type { SwapOrderDomain, SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { places } from '../places'

/** How an order names the chain's coin, which it can receive but not pay. */
export const coinInOrders = '0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee'

/** The contract has 32 bits for the end of an order. */
export const latestTime = 0xffffffff

/** The contract has these words in its code. */
export const createDomain = (chainId: string): SwapOrderDomain => ({
  name: 'Gnosis Protocol',
  version: 'v2',
  chainId: Number(chainId),
  verifyingContract: places.settlement,
})

const orderTypes = {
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
const cancellationTypes = { OrderCancellations: [{ name: 'orderUids', type: 'bytes[]' }] }

/** The contract knows an order by its hash, its owner and its end. */
export const identifyOrder = ({
  domain,
  order,
  owner,
}: {
  domain: SwapOrderDomain
  order: SwapOrderMessage
  owner: string
}): string => concat([TypedDataEncoder.hash(domain, orderTypes, order), owner, toBeHex(order.validTo, 4)])

/** Nobody for what is no signature. */
const findSigner = (recover: () => string): string | undefined => {
  try {
    return recover().toLowerCase()
  } catch {
    return undefined
  }
}

export const findOrderSigner = ({
  domain,
  order,
  signature,
}: {
  domain: SwapOrderDomain
  order: SwapOrderMessage
  signature: string
}): string | undefined => findSigner(() => verifyTypedData(domain, orderTypes, order, signature))

export const findCancellationSigner = ({
  domain,
  orderIds,
  signature,
}: {
  domain: SwapOrderDomain
  orderIds: string[]
  signature: string
}): string | undefined =>
  findSigner(() => verifyTypedData(domain, cancellationTypes, { orderUids: orderIds }, signature))
