import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { UpdateUnsignedTxParams } from '@chains/vaults/base/types'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Writes what the user chose into the transactions of one send. Each fee belongs to the transaction in its place. */
export async function updateUnSignedTxBeforeSending({
  backgroundApi: { serviceSend },
  unsignedTxs,
  feeInfos,
  nonceInfo,
  nativeAmountInfo,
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
        nonceInfo: nonceInfo && { nonce: nonceInfo.nonce + index },
        nativeAmountInfo: isMaxSend ? nativeAmountInfo : undefined,
      }),
    )
  }
  return updated
}
