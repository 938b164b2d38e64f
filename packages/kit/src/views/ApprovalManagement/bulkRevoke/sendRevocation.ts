import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadCosts } from '@kit/components/FeeEditor/loadCosts'
import { selectFees } from '@kit/components/FeeEditor/selectFees'
import { confirmHighFee } from '@kit/utils/confirmHighFee'
import { showFeeInfoOverflowConfirm } from '@kit/utils/showFeeInfoOverflowConfirm'
import { EFeeType } from '@shared/enums/fee'
import { EKelvraErrorClassNames } from '@shared/errors/EKelvraErrorClassNames'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { readFields } from '@shared/helpers/readFields'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePayment } from '@shared/numbers/writePayment'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { RevokeOutcome } from './createRevokeRun'
import type { Revocation } from './readRevocation'

/** The server's code for an account that can't pay the fee. */
const insufficientFundsCode = 40_049

/** How often the fee that the user agreed to may be paid before they are asked. */
const toleratedFees = 3

/** What a node says of a call that the contract refuses. The wallet server passes it on beside its own message. */
const isRefusedByToken = (error: unknown) => {
  const { message, data } = readErrorFields(error)
  return [message, readFields(data).message].some((words) => /revert/i.test(String(words)))
}

const write = (id: ETranslations, values?: Record<string, string>) =>
  appLocale.intl.formatMessage({ id }, values)

/** With the usual fee of now. */
export async function estimateRevocation({
  accountId,
  networkId,
  unsignedTx,
}: {
  accountId: string
  networkId: string
  unsignedTx: UnsignedTx
}) {
  const { serviceNetwork } = backgroundApiProxy
  const account = { accountId, networkId }
  const [{ defaultFeePresetIndex: presetIndex = 0 }, { estimates, balance }] = await Promise.all([
    serviceNetwork.getVaultSettings(account),
    loadCosts({ ...account, unsignedTxs: [unsignedTx] }),
  ])
  return { fees: selectFees({ estimates, choice: { feeType: EFeeType.Standard, presetIndex } }), balance }
}

type Turn = {
  /** Whether the run's page is still there. */
  isWanted: () => boolean
  /** Hours later, nobody may be there who still wants it. */
  begunAt: number
  /** In coins. Missing where nobody could tell. */
  agreedFee?: number
}

async function send(
  { unsignedTx: built, ...revocation }: Revocation,
  { isWanted, begunAt, agreedFee = Infinity }: Turn,
): Promise<RevokeOutcome> {
  const { accountId, networkId, tokenAddress, owner, spender } = revocation
  const { serviceApproval, serviceJournal, serviceSend } = backgroundApiProxy
  const account = { accountId, networkId }
  // Who can't be asked has said nothing.
  const allowance = await serviceApproval
    .fetchAllowance({ ...account, tokenAddress, owner, spender })
    .catch(() => undefined)
  if (allowance === '0') return { kind: 'needless' }
  // Another one on its way does the same.
  const { approveInfo, uuid } = built
  const waiting = approveInfo && (await serviceJournal.findWaitingApproval({ ...account, approveInfo }))
  if (waiting && waiting.uuid !== uuid) return { kind: 'needless' }

  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, unsignedTx: built })
  const { fees, balance } = await estimateRevocation({ ...account, unsignedTx })
  if (!fees) return { kind: 'halted', reason: write(ETranslations.send_estimated_gas_failure) }
  const { feeInfos, totalNative, totalNativeForDisplay } = fees
  const isTooDear = toDecimal(totalNativeForDisplay).gt(toDecimal(agreedFee).times(toleratedFees))
  // Anybody can put a token into this list that burns whatever its revocation may cost.
  if (isTooDear && !(await showFeeInfoOverflowConfirm('high', isWanted))) {
    return { kind: 'halted', reason: write(ETranslations.fee_very_high_title) }
  }
  const missing = toDecimal(totalNative).minus(balance)
  if (missing.gt(0)) {
    const reason = write(ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx, {
      amount: writePayment(missing.toFixed()),
      symbol: feeInfos[0]?.feeInfo.common.nativeSymbol ?? '',
    })
    return { kind: 'halted', isTooPoor: true, reason }
  }
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [unsignedTx],
    feeInfos,
  })
  if (!(await confirmHighFee({ ...account, unsignedTxs, feeInfos, isWanted }))) return { kind: 'halted' }
  await serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, feeInfos, begunAt, isWanted })
  return { kind: 'sent' }
}

/** Signs and sends one revocation, if it is still needed. Never fails. */
export async function sendRevocation(revocation: Revocation, turn: Turn): Promise<RevokeOutcome> {
  try {
    return await send(revocation, turn)
  } catch (error) {
    if (isRefusedByToken(error)) {
      return { kind: 'refused', reason: write(ETranslations.wallet_approval_revoke_refused) }
    }
    const { PasswordPromptDialogCancel, SecureQRCodeDialogCancel } = EKelvraErrorClassNames
    const className = [PasswordPromptDialogCancel, SecureQRCodeDialogCancel]
    if (errorHelpers.isErrorByClassName({ error, className })) return { kind: 'halted' }
    const isTooPoor = Number(readErrorFields(error).code) === insufficientFundsCode
    return { kind: 'halted', isTooPoor, reason: getErrorText(error) }
  }
}
