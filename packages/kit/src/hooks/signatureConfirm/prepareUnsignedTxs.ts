import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TxPreparation } from './TxConfirmRequest'

/** In the order in which they are signed: each takes its nonce from the one before. */
export async function prepareUnsignedTxs({
  approvesInfo = [],
  encodedTx,
  transfersInfo,
  swapInfo,
  ...others
}: TxPreparation): Promise<UnsignedTx[]> {
  const { serviceSend } = backgroundApiProxy
  // So that a send which stopped halfway goes on after what went out.
  const common = { ...others, withUuid: true }
  const main = { encodedTx, transfersInfo, swapInfo }
  const hasMain = encodedTx !== undefined || Boolean(transfersInfo?.length)
  if (approvesInfo.length === 0 || !hasMain) {
    const [approveInfo] = approvesInfo
    return [await serviceSend.prepareSendConfirmUnsignedTx({ ...main, ...common, approveInfo })]
  }
  const unsignedTxs: UnsignedTx[] = []
  for (const [index, step] of [...approvesInfo.map((approveInfo) => ({ approveInfo })), main].entries()) {
    const prevNonce = unsignedTxs.at(-1)?.nonce
    // Counted from the end: asked for again without the approvals that are there by then, each keeps its own.
    const stepsAfter = approvesInfo.length - index
    const uuid = common.uuid && stepsAfter > 0 ? `${common.uuid}-${stepsAfter}` : common.uuid
    unsignedTxs.push(await serviceSend.prepareSendConfirmUnsignedTx({ ...step, ...common, prevNonce, uuid }))
  }
  return unsignedTxs
}
