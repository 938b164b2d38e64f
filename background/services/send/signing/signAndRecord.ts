/*
 * Passes a transaction through `signAndPay`, then notes the signed result and, for a dapp, the
 * risk that came with it.
 */
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { nameUnreadCall } from '../confirmation/nameUnreadCall'
import { signAndPay } from './signAndPay'

/** Signs and pays, and puts what was signed on the user's record. */
export async function signAndRecord(
  step: Parameters<typeof signAndPay>[0],
): Promise<SendTxResult & { isSent: boolean }> {
  const { backgroundApi, unsignedTx, feeInfo, sourceInfo } = step
  const { isSent, ...sent } = await signAndPay(step)
  const result = {
    ...sent,
    ...(!isSent && { isOnlySigned: true }),
    feeInfo: feeInfo?.feeInfo,
    approveInfo: unsignedTx.approveInfo,
  }
  // By now the payment may be out. So a failure to record is only logged: a rejection here would
  // look to the caller like a payment that failed, and invite a second one.
  await runAndLogFailure('A signature could not be recorded', () =>
    backgroundApi.serviceSignature.addItemFromSendProcess(result, sourceInfo),
  )
  await runAndLogFailure('What was agreed to could not be recorded', async () => {
    const risk = sourceInfo && nameUnreadCall(result.decodedTx, unsignedTx.encodedTx)
    if (risk) await backgroundApi.simpleDb.agreedRisks.add({ origin: sourceInfo.origin, risk })
  })
  return { ...result, isSent }
}
