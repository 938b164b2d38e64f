import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { UpdateUnsignedTxParams } from '@chains/base/types'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Writes what the user chose into the transactions of one send. Each fee belongs to the transaction in its place. */
export async function updateUnSignedTxBeforeSending({
  backgroundApi: { serviceSend },
  unsignedTxs,
  feeInfos,
  nonceInfo,
  nativeAmountInfo,
  tokenApproveInfo,
  ...updates
}: Omit<UpdateUnsignedTxParams, 'unsignedTx' | 'feeInfo' | 'dataInfo'> & {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  feeInfos?: SendSelectedFeeInfo[]
}): Promise<UnsignedTx[]> {
  // An amount changes only because the whole balance has to pay the fee as well, and then it is sent alone.
  const isMaxSend = unsignedTxs.length === 1 && nativeAmountInfo?.maxSendAmount !== undefined
  const updated: UnsignedTx[] = []
  for (const [index, unsignedTx] of unsignedTxs.entries()) {
    updated.push(
      await serviceSend.updateUnsignedTx({
        ...updates,
        unsignedTx,
        feeInfo: feeInfos?.[index]?.feeInfo,
        nonceInfo: nonceInfo && { ...nonceInfo, nonce: nonceInfo.nonce + index },
        nativeAmountInfo: isMaxSend ? nativeAmountInfo : undefined,
        tokenApproveInfo: checkIsApprovedAgain({ unsignedTx, later: unsignedTxs.slice(index + 1) })
          ? undefined
          : tokenApproveInfo,
      }),
    )
  }
  return updated
}

/** Some tokens grant an allowance only once the old one is taken back. That first step stays as it is. */
const checkIsApprovedAgain = ({
  unsignedTx: { approveInfo },
  later,
}: {
  unsignedTx: UnsignedTx
  later: UnsignedTx[]
}): boolean =>
  approveInfo !== undefined &&
  later.some(
    ({ approveInfo: next }) =>
      next?.spender === approveInfo.spender && next.tokenInfo?.address === approveInfo.tokenInfo?.address,
  )
