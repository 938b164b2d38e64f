import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadBalances } from '@kit/components/FeeEditor/loadBalances'
import { prepareUnsignedTxs } from '@kit/hooks/signatureConfirm/prepareUnsignedTxs'
import type { TxPreparation } from '@kit/hooks/signatureConfirm/TxConfirmRequest'
import type { SignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { announceSend } from '@kit/utils/announceSend'
import { hasLeapt } from '@kit/utils/confirmHighFee'
import { confirmSameTransfer } from '@kit/utils/confirmSameTransfer'
import { createSentInPart } from '@kit/utils/createSentInPart'
import { showFeeInfoOverflowConfirm } from '@kit/utils/showFeeInfoOverflowConfirm'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePayment } from '@shared/numbers/writePayment'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { estimateFees, type TxFee } from './estimateFees'
import { pickGasInfoByNetworkFeeLevel } from './pickGasInfoByNetworkFeeLevel'
import { sendStepTxWithGasInfo } from './sendStepTxWithGasInfo'
import { sumFees } from './sumFees'
import type { SwapOrder } from './SwapOrder'

type Txs = Omit<TxPreparation, 'accountId' | 'networkId'>

/** The payment of an earlier try, whatever its page said: a step that is on its way isn't built or signed anew. */
export async function findSent({
  order: { accountId, networkId },
  uuid,
}: {
  order: SwapOrder
  uuid: string
}): Promise<SignedTx | undefined> {
  const sent = await backgroundApiProxy.serviceJournal.findPayment({ accountId, networkId, uuid })
  return sent?.signedTx
}

/** Whoever can't pay for the swap as well would pay for its approval in vain. */
async function checkFeesAreThere({
  order,
  unsignedTxs,
  fees,
}: {
  order: SwapOrder
  unsignedTxs: UnsignedTx[]
  fees: TxFee[]
}): Promise<void> {
  const [approval, ...others] = unsignedTxs
  // What went out in an earlier try isn't paid for again.
  if (others.length === 0 || !approval?.uuid || (await findSent({ order, uuid: approval.uuid }))) return
  const { accountId, networkId, networkFeeLevel } = order
  // The node has the last word where nobody can tell.
  const balances = await loadBalances({ accountId, networkId, unsignedTxs }).catch(() => undefined)
  if (!balances) return
  const missing = sumFees(fees, networkFeeLevel, 'totalNative').minus(balances.balance)
  if (missing.lte(0)) return
  throw new KelvraError({
    key: ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx,
    info: {
      amount: writePayment(missing.toFixed()),
      symbol: fees[0]?.estimate.common.nativeSymbol ?? '',
    },
  })
}

/**
 * Signs and sends what the review has shown. Each transaction takes its nonce once those before it went out. Gives
 * nothing when the user has swapped the same a moment ago, or sees the fee rise, and thinks better of it.
 */
export async function sendAtOnce({
  order,
  txs,
  begunAt,
  isWanted,
  onSign,
}: {
  order: SwapOrder
  txs: Txs
  /** When the user asked for it. */
  begunAt: number
  /** Whether whoever asked is still there. */
  isWanted: () => boolean
  onSign: () => void
}): Promise<SignedTx | undefined> {
  const { serviceAccount, serviceNetwork, serviceSend } = backgroundApiProxy
  const { accountId, networkId, networkFeeLevel, networkFee } = order
  const account = { accountId, networkId }
  const [accountAddress, { nonceRequired, highFee }, unsignedTxs] = await Promise.all([
    serviceAccount.getAccountAddressForApi(account),
    serviceNetwork.getVaultSettings(account),
    prepareUnsignedTxs({ ...txs, ...account, isInternalSwap: true }),
  ])
  // All fees before the first payment: a swap that would fail gets no approval either.
  const fees = await estimateFees({ ...account, accountAddress, unsignedTxs })
  await checkFeesAreThere({ order, unsignedTxs, fees })
  const totalNative = sumFees(fees, networkFeeLevel).toFixed()
  const hasRisen = hasLeapt({ totalNative, lowestShown: networkFee, isUnseen: true }, highFee)
  if (hasRisen && !(await showFeeInfoOverflowConfirm('high', isWanted))) return undefined
  const repeatedIds = new Set<string>()
  if (!(await confirmSameTransfer({ ...account, unsignedTxs, repeatedIds, isWanted }))) return undefined
  let sent: SignedTx | undefined
  try {
    for (const [index, prepared] of unsignedTxs.entries()) {
      // Another payment may have taken the prepared nonce meanwhile: `isNext` has it refused, and not overtaken.
      const unsignedTxItem = nonceRequired
        ? await serviceSend.updateUnsignedTx({
            ...account,
            unsignedTx: prepared,
            nonceInfo: {
              nonce: await serviceSend.getNextNonce({ ...account, accountAddress }),
              isNext: true,
            },
          })
        : prepared
      const { estimate } = fees[index]
      const gasInfo = pickGasInfoByNetworkFeeLevel(estimate, estimate.common, networkFeeLevel)
      const feeAmount = sumFees([fees[index]], networkFeeLevel, 'totalNative').toFixed()
      const step = { ...account, unsignedTxItem, gasInfo, feeAmount, repeatedIds, begunAt, isWanted, onSign }
      sent = await announceSend({ ...account, unsignedTxs: [unsignedTxItem] }, () =>
        sendStepTxWithGasInfo(step),
      )
      if (!sent) return undefined
    }
  } catch (error) {
    throw sent ? createSentInPart(error) : error
  }
  return sent
}

/** Has the user look at the transactions themselves. Gives nothing when they think better of it. */
export async function sendConfirmed({
  confirm,
  txs,
  warnings,
  isWanted,
  onOpen,
}: {
  confirm: SignatureConfirm['navigationToTxConfirm']
  txs: Txs
  warnings: string[]
  isWanted: () => boolean
  onOpen: () => void
}): Promise<SignedTx | undefined> {
  return new Promise((resolve, reject) => {
    // A failure is told on the page, where it can be tried again: only its end counts.
    confirm({
      ...txs,
      warnings,
      isWanted,
      isInternalSwap: true,
      onSuccess: (results) => resolve(results.at(-1)?.signedTx),
      onCancel: () => resolve(undefined),
    }).then(onOpen, reject)
  })
}
