/*
 * Builds, prices, signs and sends the transaction that takes the place of a pending one. The order
 * matters: the fee is written into the transaction before the user is asked about a high one, and
 * nothing is signed before the answer. Errors aren't caught here, so the caller can tell a failure
 * from a refusal.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { confirmHighFee } from '@kit/utils/confirmHighFee'
import type { ReplaceTxParams } from '@shared/routes'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SendTxResult } from '@shared/types/sendTxResult'

/** Gives nothing when the user doesn't want to pay so much. */
export async function sendReplacement({
  accountId,
  networkId,
  historyTx,
  replaceType,
  replaceEncodedTx: encodedTx,
  feeInfo,
  uuid,
}: ReplaceTxParams & {
  feeInfo: SendSelectedFeeInfo
  /** Belongs to the open page: pressed again, it is the same transaction. */
  uuid: string
}): Promise<SendTxResult[] | undefined> {
  // Taken before the first wait, so the time for building and for the user's answer counts as
  // well.
  const begunAt = Date.now()
  const { serviceSend } = backgroundApiProxy
  const account = { accountId, networkId }
  // Matches unsignedTxs by position, with one entry each.
  const feeInfos = [feeInfo]
  const unsignedTx = await serviceSend.buildUnsignedTx({ ...account, encodedTx })
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [{ ...unsignedTx, uuid }],
    feeInfos,
  })
  if (!(await confirmHighFee({ ...account, unsignedTxs, feeInfos }))) return undefined
  return serviceSend.batchSignAndSendTransaction({
    ...account,
    feeInfos,
    unsignedTxs,
    begunAt,
    replaceTxInfo: { replaceHistoryId: historyTx.id, replaceType },
  })
}
