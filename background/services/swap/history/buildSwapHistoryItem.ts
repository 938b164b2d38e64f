import BigNumber from 'bignumber.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { settingsPersistAtom } from '@background/states/atoms'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

/** What is kept of a swap that goes out as a transaction, or of an order that only its owner's signature completes. */
export async function buildSwapHistoryItem({
  backgroundApi: { serviceNetwork },
  swapInfo: { protocol, sender, receiver, accountAddress, receivingAddress, swapBuildResData },
  txId,
  orderId: placedId,
}: {
  backgroundApi: BackgroundApi
  swapInfo: SwapTxInfo
  txId?: string
  /** Of an order that was handed over. */
  orderId?: string
}): Promise<SwapHistoryItem> {
  const describeNetwork = async (networkId: string) => {
    const network = await serviceNetwork.getNetworkSafe({ networkId })
    return network && { networkId, name: network.name, symbol: network.symbol, logoURI: network.logoURI }
  }
  const [fromNetwork, toNetwork, { currencyInfo }] = await Promise.all([
    describeNetwork(sender.token.networkId),
    describeNetwork(receiver.token.networkId),
    settingsPersistAtom.get(),
  ])
  const { result, deposit, ctx } = swapBuildResData
  const swapperOrder = swapBuildResData.swftOrder ?? swapBuildResData.changellyOrder
  const orderId = placedId ?? swapBuildResData.orderId ?? swapperOrder?.orderId
  // On one network, the transaction is the swap, unless it only brings the coins to somebody who pays out later.
  const isPaidOutLater =
    sender.token.networkId === receiver.token.networkId && Boolean(deposit ?? swapperOrder)
  const rate = new BigNumber(receiver.amount).div(sender.amount)
  const now = Date.now()
  return {
    status: ESwapTxHistoryStatus.PENDING,
    currency: currencyInfo.symbol,
    accountInfo: { sender: sender.accountInfo, receiver: receiver.accountInfo },
    txInfo: {
      txId,
      firstTxId: txId,
      orderId,
      useOrderId: Boolean(orderId) && (!txId || isPaidOutLater),
      isPaidOutLater,
      sender: accountAddress,
      receiver: receivingAddress,
    },
    baseInfo: {
      fromToken: sender.token,
      toToken: receiver.token,
      fromAmount: sender.amount,
      toAmount: receiver.amount,
      fromNetwork,
      toNetwork,
    },
    swapInfo: {
      provider: result.info,
      protocol,
      instantRate: rate.isFinite() ? rate.toFixed() : undefined,
      otherFeeInfos: result.fee?.otherFeeInfos,
      ctx,
    },
    date: { created: now, updated: now },
  }
}
