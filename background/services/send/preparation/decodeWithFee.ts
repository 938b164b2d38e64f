/*
 * Decodes a transaction through decodeOrder, marks amounts that may still change, and lays the
 * chosen fee over the result.
 */
import type { BuildDecodedTxParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import { decodeOrder } from './decodeOrder'

/** A transaction in readable form, with the fee that was chosen for it. */
export async function decodeWithFee({
  accountId,
  networkId,
  feeInfo,
  ...params
}: BuildDecodedTxParams & {
  accountId: string
  networkId: string
  feeInfo?: SendSelectedFeeInfo
}): Promise<DecodedTx> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { isPriced, isMaxSend } = params.transferPayload ?? {}
  // Spreading false or undefined adds nothing, so without either flag hasVagueAmount stays as
  // decodeOrder left it.
  const decodedTx = {
    ...(await decodeOrder({ ...params, vault })),
    ...((isPriced || isMaxSend) && { hasVagueAmount: true }),
  }
  if (!feeInfo) return decodedTx
  // Totals meant for display go first: with totalNative 0.002 and totalNativeForDisplay 0.001,
  // 0.001 is shown. Only null or undefined falls back, so a zero stays.
  return {
    ...decodedTx,
    totalFeeInNative: feeInfo.totalNativeForDisplay ?? feeInfo.totalNative,
    totalFeeFiatValue: feeInfo.totalFiatForDisplay ?? feeInfo.totalFiat,
    feeInfo: feeInfo.feeInfo,
  }
}
