import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { calculateNativeAmountInActions } from '@chains/display'
import { announceSend } from '@kit/utils/announceSend'
import { confirmHighFee } from '@kit/utils/confirmHighFee'
import { confirmSameTransfer } from '@kit/utils/confirmSameTransfer'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { KelvraLocalError } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'

export type ConfirmedSend = {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  feeInfos: SendSelectedFeeInfo[]
  /** Of the first transaction. Missing: as they are. */
  nonce?: number
  nativeAmount: { isMaxSend: boolean; amountToUpdate: string }
  transferPayload?: TransferPayload
  signOnly?: boolean
  feeInfoEditable?: boolean
  tronResourceRentalInfo?: TronResourceRentalInfo
  /** The site that asked. */
  sourceInfo?: DappSourceInfo
  /** Grows with each transaction that went out: none is sent twice. */
  successfullySentTxs: string[]
  /** Grows with each earlier payment that the user agreed to repeat. */
  repeatedIds: Set<string>
  /** When the user confirmed it. */
  begunAt: number
  /** Whether they still have it before them. */
  isWanted: () => boolean
}

/**
 * Carries out what the user confirmed. Nothing is signed or paid before the last question is answered. Gives nothing
 * when the user then thinks better of it.
 */
export const signAndSendTxs = (send: ConfirmedSend): Promise<SendTxResult[] | undefined> =>
  send.signOnly ? signAndSend(send) : announceSend(send, () => signAndSend(send))

async function signAndSend(send: ConfirmedSend): Promise<SendTxResult[] | undefined> {
  const { accountId, networkId, feeInfos, signOnly, tronResourceRentalInfo, successfullySentTxs, isWanted } =
    send
  const { serviceSend, serviceSignatureConfirm } = backgroundApiProxy
  const account = { accountId, networkId }
  const unsignedTxs = await writeChoices(send)

  const { isMaxSend, amountToUpdate: amount } = send.nativeAmount
  await serviceSend.precheckUnsignedTxs({
    ...account,
    unsignedTxs,
    precheckTiming: ESendPreCheckTimingEnum.Confirm,
    nativeAmountInfo: isMaxSend ? { amount, maxSendAmount: amount } : { amount },
    feeInfos,
  })
  if (!(await confirmHighFee({ ...account, unsignedTxs, feeInfos, isWanted }))) return undefined
  for (const { from, to, isOrdered } of unsignedTxs.flatMap(({ transfersInfo = [] }) => transfersInfo)) {
    const recipient = { networkId, fromAddress: from, toAddress: to, isOrdered }
    await serviceSend.checkAddressBeforeSending({ ...recipient, isPaidHere: true, isWanted })
  }
  const { transferPayload, repeatedIds } = send
  // Right before the payment starts: another one may have started while the questions above were answered.
  const asked = { ...account, unsignedTxs, transferPayload, repeatedIds, isWanted }
  if (!(await confirmSameTransfer(asked))) return undefined

  await serviceSignatureConfirm.preActionsBeforeSending({ ...account, unsignedTxs, tronResourceRentalInfo })
  const results = await serviceSend.batchSignAndSendTransaction({
    ...account,
    unsignedTxs,
    feeInfos,
    signOnly,
    transferPayload: isMaxSend ? { ...transferPayload, amountToSend: amount } : transferPayload,
    successfullySentTxs,
    tronResourceRentalInfo,
    sourceInfo: send.sourceInfo,
    begunAt: send.begunAt,
    isWanted,
  })
  if (!signOnly) await finishSend({ ...account, unsignedTxs, results })
  return results
}

/** The transactions with all that the user chose. */
async function writeChoices(send: ConfirmedSend): Promise<UnsignedTx[]> {
  const { accountId, networkId, feeInfos, nonce, nativeAmount, feeInfoEditable } = send
  const { isMaxSend, amountToUpdate } = nativeAmount
  const unsignedTxs = await backgroundApiProxy.serviceSend.updateUnSignedTxBeforeSending({
    accountId,
    networkId,
    // The update writes into what it gets, and another try begins with what was prepared.
    unsignedTxs: structuredClone(send.unsignedTxs),
    feeInfos,
    nonceInfo: nonce === undefined ? undefined : { nonce },
    nativeAmountInfo: isMaxSend ? { maxSendAmount: amountToUpdate } : undefined,
    feeInfoEditable,
    tronResourceRentalInfo: send.tronResourceRentalInfo,
  })
  if (isMaxSend) {
    const [unsignedTx] = unsignedTxs
    const { actions, nativeAmount: decoded } = await backgroundApiProxy.serviceSend.buildDecodedTx({
      accountId,
      networkId,
      unsignedTx,
      transferPayload: send.transferPayload,
    })
    const written = decoded ?? calculateNativeAmountInActions(actions).nativeAmount
    if (!toDecimal(written).eq(toDecimal(amountToUpdate))) {
      throw new KelvraLocalError(`The transaction would send ${written}, and not ${amountToUpdate}`)
    }
  }
  return unsignedTxs
}

/** The payment is on its way: what fails from here on is told, but doesn't make it look failed. */
async function finishSend({
  accountId,
  networkId,
  unsignedTxs,
  results: result,
}: {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  results: SendTxResult[]
}): Promise<void> {
  const { serviceNetwork, serviceSignatureConfirm } = backgroundApiProxy
  try {
    for (const { to: address } of unsignedTxs.flatMap(({ transfersInfo = [] }) => transfersInfo)) {
      await serviceSignatureConfirm.updateRecentRecipients({ networkId, address, accountId })
    }
    const { afterSendTxActionEnabled } = await serviceNetwork.getVaultSettings({ networkId })
    if (afterSendTxActionEnabled) {
      await serviceSignatureConfirm.afterSendTxAction({ accountId, networkId, result })
    }
  } catch (error) {
    errorToastHelpers.toastIfError(error)
  }
}
