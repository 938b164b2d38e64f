/*
 * Tells how far a deposit has come, from what was credited and what the chain says of its
 * transaction. A credited one is answered at once, without asking the chain.
 */
import { EOnChainHistoryTxStatus, ESwapTxHistoryStatus } from '@shared/endpoints/serverEnums'
import type { SwapTxState } from '@shared/types/swapTxState'
import type { ServedChain } from '../../../chains/gatherChains'
import type { runPerps } from '../runPerps'

const { FAILED, PENDING, SUCCESS } = ESwapTxHistoryStatus

/** Done means credited. What is in a block and isn't credited after a look at that block never will be. */
export async function readDepositState({
  perps: { hasCredited, findCredit, look },
  served,
  txid,
}: {
  perps: Pick<Awaited<ReturnType<typeof runPerps>>, 'hasCredited' | 'findCredit' | 'look'>
  served: Pick<ServedChain, 'open'>
  txid: string
}): Promise<SwapTxState> {
  const credited = () => ({ state: SUCCESS, dealReceiveAmount: findCredit(txid) })
  if (hasCredited(txid)) return credited()
  const { data } = await (await served.open()).readTransaction({ txid })
  if (data.status === EOnChainHistoryTxStatus.Pending) return { state: PENDING }
  if (data.status === EOnChainHistoryTxStatus.Failed) return { state: FAILED }
  // The block may be newer than the last look, and without another a good deposit could be called
  // failed. One of 4.99 stays uncredited, as creditDeposits skips what is under 5.
  await look()
  return hasCredited(txid) ? credited() : { state: FAILED }
}
