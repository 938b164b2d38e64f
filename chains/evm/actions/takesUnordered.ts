import { findKnownToken } from '@shared/tokens/knownTokens'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { Order } from '../../base/actions/readOrder'
import { checkIsEmptyData } from '../decoder/checkIsEmptyData'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { checkIsEarnCall } from '../decoder/readEarnCall'
import { readSwapCall } from '../decoder/readSwapCall'

/**
 * Whether an order that a server built is none: it gives an NFT or another token away, or lets somebody take some. Only
 * providers who pay out by themselves are paid in the token that is sold.
 */
export function takesUnordered({
  networkId,
  tx,
  order: { sold, bought },
  isSwap,
}: {
  networkId: string
  tx: EvmEncodedTx
  order: Order
  isSwap: boolean
}): boolean {
  const { to, data = '' } = tx
  if (!to || checkIsEmptyData(data)) return false
  const call = new EVMContractDecoder()
  const isSold = sold?.toLowerCase() === to.toLowerCase()
  // Vaults are tokens, too, and carry out several calls at once: a withdrawal, and a gift of the rest.
  const givesAway = (one: string, depth = 0): boolean => {
    if (call.isStandardCall({ data: one })) {
      return !isSold || call.parseERC20({ data: one, value: 0n })?.name !== 'transfer'
    }
    const calls = call.listCarriedCalls({ data: one })
    // In one place, a few thousand bytes hold millions of calls.
    const isBomb = depth > 8 || calls.reduce((length, carried) => length + carried.length, 0) > one.length
    return isBomb || calls.some((carried) => givesAway(carried, depth + 1))
  }
  if (givesAway(data)) return true
  if (call.isStandardCall({ data }) || !findKnownToken({ networkId, address: to })) return false
  // The best-known tokens trade nothing. They have functions of their own that give all away, and the server may be the node
  // that tries it out. Bridges have the sold one burnt.
  const isBurnt = isSwap && isSold && bought === undefined
  return !isBurnt && !readSwapCall(tx) && (isSwap || !checkIsEarnCall(data))
}
