import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { confirmSameTransfer } from '@kit/utils/confirmSameTransfer'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { KelvraError } from '@shared/errors'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { waitForUser } from './waitForUser'

/**
 * Signs and sends one step with a fee that was chosen for it, after the last checks. Gives nothing when the user has
 * swapped the same meanwhile, and thinks better of it.
 */
export async function sendStepTxWithGasInfo({
  networkId,
  accountId,
  unsignedTxItem,
  gasInfo,
  feeAmount,
  repeatedIds,
  begunAt,
  isWanted,
  onSign,
}: {
  networkId: string
  accountId: string
  unsignedTxItem: UnsignedTx
  gasInfo: Partial<FeeInfoUnit>
  /** The most that it comes to, in coins. */
  feeAmount: string
  /** The payments that the user has agreed to repeat. */
  repeatedIds: Set<string>
  /** When the user asked for it. */
  begunAt: number
  /** Whether whoever asked is still there. */
  isWanted: () => boolean
  /** The checks are passed. */
  onSign: () => void
}): Promise<SignedTx | undefined> {
  const { common, ...levels } = gasInfo
  if (!common) throw new KelvraError('gasInfo.common is required')
  const { serviceSend, serviceTransaction } = backgroundApiProxy
  const account = { accountId, networkId }
  const feeInfo: FeeInfoUnit = { common, ...levels }
  const unsignedTx = await serviceSend.updateUnsignedTx({ ...account, unsignedTx: unsignedTxItem, feeInfo })
  await serviceSend.precheckUnsignedTxs({
    ...account,
    unsignedTxs: [unsignedTx],
    precheckTiming: ESendPreCheckTimingEnum.Confirm,
    feeInfos: [{ feeInfo }],
  })
  onSign()
  await serviceTransaction.verifyTransaction({
    ...account,
    verifyTxTasks: ['feeInfo'],
    verifyTxFeeInfoParams: {
      feeAmount,
      feeTokenSymbol: common.nativeSymbol ?? '',
      doubleConfirm: true,
    },
    encodedTx: unsignedTx.encodedTx,
    isWanted,
  })
  // While the step before it was on its way, the order could be given once more, and have overtaken this one.
  const isAgreed = await confirmSameTransfer({ ...account, unsignedTxs: [unsignedTx], repeatedIds, isWanted })
  if (!isAgreed) return undefined
  await waitForUser({ begunAt })
  return serviceSend.signAndSendTransaction({ ...account, unsignedTx, signOnly: false, isWanted })
}
