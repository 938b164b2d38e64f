import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { Order } from '../../base/actions/readOrder'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'

/**
 * Whether an order that a server built is none: it gives an NFT or another token away, or lets somebody take some. Only
 * providers who pay out by themselves are paid in the token that is sold.
 */
export function takesUnordered({
  tx: { to, data = '' },
  order: { sold },
}: {
  tx: EvmEncodedTx
  order: Order
}): boolean {
  const call = new EVMContractDecoder()
  if (!to || checkIsEmptyData(data) || !call.isStandardCall({ data })) return false
  return sold?.toLowerCase() !== to.toLowerCase() || call.parseERC20({ data, value: 0n })?.name !== 'transfer'
}
