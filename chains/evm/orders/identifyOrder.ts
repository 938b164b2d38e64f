import { concat, toBeHex } from 'ethers'
import { swapOrderTypes } from '@shared/constants/swapOrderTypes'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import { hashTypedData } from '../../base/typedData/hashTypedData'

/** The exchange's contract knows an order by its hash, its owner and its end. */
export function identifyOrder({ domain, message, owner }: SwapOrderToSign & { owner: string }): string {
  const hash = hashTypedData({ types: swapOrderTypes, primaryType: 'Order', domain, message, version: 4 })
  return concat([hash, owner, toBeHex(message.validTo, 4)]).toLowerCase()
}
