import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { isCoinTx } from '@chains/display'
import type { TxFeeEstimate } from '@kit/components/FeeEditor/selectFees'
import { prepareUnsignedTxs } from '@kit/hooks/signatureConfirm/prepareUnsignedTxs'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { buildSwapInfo, buildWrappedInfo, describeBuiltTx, listApprovals } from './describeOrder'
import { requestBuild } from './requestBuild'
import type { SwapOrder } from './SwapOrder'

/** What the network asks for, and what of the transaction it charges for. */
export type TxFee = Omit<TxFeeEstimate, 'levels'> & { estimate: EstimateFeeResult }

/** What each may cost, all going out one after the other. */
export const estimateFees = ({
  unsignedTxs,
  ...account
}: {
  accountId: string
  networkId: string
  accountAddress: string
  unsignedTxs: UnsignedTx[]
}): Promise<TxFee[]> =>
  Promise.all(
    unsignedTxs.map(async ({ encodedTx, txSize }, index) => {
      const { serviceGas } = backgroundApiProxy
      const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx })
      const precedingTxs = unsignedTxs.slice(0, index).map((tx) => tx.encodedTx)
      return {
        estimate: await serviceGas.estimateFee({ ...account, ...request, precedingTxs }),
        txSize,
        estimateFeeParams: request.estimateFeeParams,
        coinTx: isCoinTx(encodedTx) ? encodedTx : undefined,
      }
    }),
  )

async function prepareOrder(order: SwapOrder): Promise<UnsignedTx[]> {
  const { quote, accountId, networkId } = order
  const common = { accountId, networkId, isInternalSwap: true, approvesInfo: listApprovals(order) }
  if (quote.isWrapped) {
    const swapInfo = buildSwapInfo(order)
    return prepareUnsignedTxs({ ...common, wrappedInfo: buildWrappedInfo(order), swapInfo })
  }
  // A signed order costs nothing by itself.
  if (quote.swapShouldSignedData) return quote.allowanceResult ? prepareUnsignedTxs(common) : []
  // Refused late, it would pass for the failure of a swap that has gone through.
  const built = await requestBuild(order, { isQuiet: true })
  return prepareUnsignedTxs({
    ...common,
    ...(await describeBuiltTx(order, built)),
    swapInfo: buildSwapInfo(order, built),
  })
}

/** What the whole order may cost the network, before anything is signed. */
export async function estimateOrder(order: SwapOrder): Promise<TxFee[]> {
  const { accountId, networkId } = order
  const unsignedTxs = await prepareOrder(order)
  const { serviceAccount } = backgroundApiProxy
  const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
  return estimateFees({ accountId, networkId, accountAddress, unsignedTxs })
}
