import { parseAmount } from '@shared/numbers/parseAmount'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import type { ActionContext } from './ActionContext'

/**
 * Whether a transaction may be the swap that the user ordered. The server could put in its place what lets somebody take
 * tokens, or a transfer of others. Providers who pay out by themselves are paid by a transfer of the sold token.
 */
export async function canBeSwap({
  context: { tx, getToken },
  swapInfo: { sender },
}: {
  context: ActionContext
  swapInfo: SwapTxInfo
}): Promise<boolean> {
  const decoder = new EVMContractDecoder()
  if (!decoder.isStandardCall(tx)) return true
  const call = decoder.parseERC20(tx)
  const { contractAddress } = sender.token
  const isSold = contractAddress.toLowerCase() === tx.to?.toLowerCase()
  if (call?.name !== 'transfer' || !isSold) return false
  const { decimals } = (await getToken(contractAddress)) ?? sender.token
  return BigInt(call.args[1]) <= parseAmount({ amount: sender.amount, decimals })
}
