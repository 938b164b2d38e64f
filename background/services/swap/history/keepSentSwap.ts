import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { buildSwapHistoryItem } from './buildSwapHistoryItem'

/**
 * Writes the swap down that a payment carries out, before the payment goes out: whatever becomes of the page that sent it,
 * the swap is followed.
 */
export async function keepSentSwap({
  backgroundApi,
  swapInfo,
  decodedTx,
}: Pick<AccountHistoryTx, 'swapInfo' | 'decodedTx'> & {
  backgroundApi: BackgroundApi
}): Promise<void> {
  if (!swapInfo) return
  const { serviceSwap } = backgroundApi
  const item = await buildSwapHistoryItem({ backgroundApi, swapInfo, txId: decodedTx.txid })
  await serviceSwap.addSwapHistoryItem(item)
  await serviceSwap.swapRecentTokenPairsUpdate({
    fromToken: swapInfo.sender.token,
    toToken: swapInfo.receiver.token,
  })
}
