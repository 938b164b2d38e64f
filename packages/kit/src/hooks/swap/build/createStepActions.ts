import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { SignatureConfirm } from '@kit/hooks/useSignatureConfirm'
import { listLosses, type SwapStep } from '@kit/states/jotai/contexts/swap'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import {
  EProtocolOfExchange,
  ESwapApproveTransactionStatus,
  ESwapQuoteKind,
  ESwapStepType,
} from '@shared/enums/swap'
import { KelvraError, KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { ESwapEventAPIStatus } from '@shared/logger/scopes/SwapScope'
import { toDecimal } from '@shared/numbers/toDecimal'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { SignedTx } from '@shared/types/signedTx'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import {
  buildApproveInfo,
  buildSwapInfo,
  buildWrappedInfo,
  describeBuiltTx,
  getApprovedAmount,
  listApprovals,
} from './describeOrder'
import { logSwapCreateOrder, logSwapEstimateFee, logSwapSendTx } from './logSwap'
import { findSent, sendAtOnce, sendConfirmed } from './sendTxs'
import { requestBuild } from './requestBuild'
import { signOrder } from './signOrder'
import type { SwapOrder } from './SwapOrder'
import { warnBeforeApproval } from './warnBeforeApproval'

/** What came of a step; nothing when the user thought better of it. */
export type StepResult = { txHash?: string; orderId?: string } | undefined

/** The same step keeps its `uuid`: asked for again, it is the payment that may be on its way. */
type OrderedStep = SwapStep & { uuid: string }

type Txs = Parameters<typeof sendAtOnce>[0]['txs']

/** The steps of one order, as the user has reviewed it. */
export function createStepActions({
  order,
  begunAt = Date.now(),
  confirm,
  askForSignature,
  isWanted,
  onProgress,
  build = requestBuild,
  isAlwaysConfirmed = false,
  approvalPage = { isConfirmed: false },
}: {
  order: SwapOrder
  /** When the user asked for it. */
  begunAt?: number
  confirm: SignatureConfirm['navigationToTxConfirm']
  askForSignature: SignatureConfirm['navigationToMessageConfirmAsync']
  /** Whether whoever asked is still there: else no confirmation opens, and nobody is asked for the passcode. */
  isWanted: () => boolean
  /** What is being done, as a text of the app. */
  onProgress: (text: ETranslations) => void
  /** Gives nothing where it has told the user why it can't. */
  build?: (order: SwapOrder) => Promise<SwapBuildResult | undefined>
  /** Nobody has reviewed the order yet. */
  isAlwaysConfirmed?: boolean
  /** Kept for all steps. On the page of the approval, less may have been approved. */
  approvalPage?: { isConfirmed: boolean }
}) {
  const { serviceSwap } = backgroundApiProxy
  const { quote, accountId, disableMev } = order
  // Devices and other apps show each transaction themselves, so the user needs its page beside them. And nobody pays a
  // fee that they haven't seen.
  const hasConfirmation =
    isAlwaysConfirmed ||
    order.networkFee === undefined ||
    accountHelpers.isExternalAccount({ accountId }) ||
    accountHelpers.isHwOrQrAccount({ accountId })

  const send = (txs: Txs, warnings: string[] = []): Promise<SignedTx | undefined> =>
    hasConfirmation || warnings.length > 0
      ? sendConfirmed({
          confirm,
          txs,
          warnings,
          isWanted,
          onOpen: () => onProgress(ETranslations.swap_process_build_and_estimate_tx),
        })
      : sendAtOnce({
          order,
          txs,
          begunAt,
          isWanted,
          onSign: () => onProgress(ETranslations.swap_process_sign_and_sent_tx),
        })

  const sendSwap = async (txs: Txs & { swapInfo: SwapTxInfo }, warnings?: string[]): Promise<StepResult> => {
    const { swapInfo, encodedTx } = txs
    const told = { order, swapInfo, encodedTx }
    try {
      const sent = await send(txs, warnings)
      if (!sent) return undefined
      logSwapCreateOrder({ order, swapInfo })
      logSwapSendTx({ ...told, status: ESwapEventAPIStatus.SUCCESS })
      return { txHash: sent.txid, orderId: swapInfo.swapBuildResData.orderId }
    } catch (error) {
      logSwapSendTx({ ...told, status: ESwapEventAPIStatus.FAIL, message: getErrorText(error) })
      throw error
    }
  }

  const checkIsApproved = async (spenderAddress: string, amount: string): Promise<boolean> => {
    const { networkId, contractAddress: tokenAddress } = quote.fromTokenInfo
    const allowance = { networkId, tokenAddress, spenderAddress, walletAddress: order.address, amount }
    return (await serviceSwap.fetchApproveAllowance({ ...allowance, accountId })).isApproved
  }

  /** A sale on its way uses up what is approved now. */
  const checkIsUsedUp = async (): Promise<boolean> => {
    const { callTarget, fromTokenInfo, fromAmount = '' } = quote
    const { networkId, contractAddress: address } = fromTokenInfo
    if (!callTarget || !address) return false
    const spends = await backgroundApiProxy.serviceJournal.fetchWaitingSpends({ accountId, networkId })
    const { taken } = takeOffWaiting({ networkId, address, balance: '0', spends })
    if (taken === '0') return false
    const total = toDecimal(fromAmount).plus(taken).toFixed()
    // With some providers, another contract than the called one takes the token.
    return (await checkIsApproved(callTarget, fromAmount)) && !(await checkIsApproved(callTarget, total))
  }

  /** Where too little is approved, the swap would fail, and cost its fee. */
  const checkAllowance = async (): Promise<void> => {
    const { allowanceResult, fromAmount = '' } = quote
    if (!allowanceResult) {
      const isUsedUp = await checkIsUsedUp().catch(() => false)
      if (isUsedUp) throw new KelvraError({ key: ETranslations.global_waits_for_payment })
      return
    }
    // Whoever confirms each transaction may have approved less.
    const isWhole = !hasConfirmation && !approvalPage.isConfirmed
    if (isWhole || (await checkIsApproved(allowanceResult.allowanceTarget, fromAmount))) return
    throw new KelvraError({ key: ETranslations.provider_approval_require })
  }

  /** The review was closed, or the app, before it got into a block. */
  const findWaiting = (approveInfo: ApproveInfo) =>
    backgroundApiProxy.serviceJournal.findWaitingApproval({
      accountId,
      networkId: order.networkId,
      approveInfo,
    })

  /** Those that aren't on their way yet. The last one that is came after all before it. */
  const listMissingApprovals = async (): Promise<ApproveInfo[]> => {
    const approvals = listApprovals(order)
    const waiting = await Promise.all(approvals.map(findWaiting))
    return approvals.slice(waiting.findLastIndex(Boolean) + 1)
  }

  /** The server's transaction, held against what was reviewed: one that isn't the same has to be looked at. */
  const swap = async ({ uuid, type }: OrderedStep): Promise<StepResult> => {
    const earlier = await findSent({ order, uuid })
    if (earlier) return { txHash: earlier.txid, orderId: earlier.swapInfo?.swapBuildResData.orderId }
    onProgress(ETranslations.swap_process_create_order)
    const isBatch = type === ESwapStepType.BATCH_APPROVE_SWAP
    const approvesInfo = isBatch ? await listMissingApprovals() : []
    if (!isBatch) await checkAllowance()
    const built = await build(order)
    if (!built) return undefined
    const { warnings, payee, isTried } = await serviceSwap.checkBuiltSwap({ ...order, buildResult: built })
    const { encodedTx, transfersInfo } = await describeBuiltTx(order, built)
    const swapInfo = { ...buildSwapInfo(order, built), payee, isTried }
    const txs = { encodedTx, transfersInfo, swapInfo, approvesInfo, uuid, disableMev }
    logSwapEstimateFee({
      order,
      swapInfo,
      encodedTx,
      status: ESwapEventAPIStatus.SUCCESS,
      isBatch,
    })
    // In a small window, the form's own warnings are out of sight.
    const losses = isAlwaysConfirmed ? listLosses(quote).map(({ title = '' }) => title) : []
    return sendSwap(txs, [...losses, ...warnings])
  }

  const sendApproval = async (txs: Txs): Promise<SignedTx | undefined> => {
    onProgress(ETranslations.swap_process_create_order)
    const warnings = await warnBeforeApproval(order, build)
    const sent = warnings && (await send(txs, warnings))
    if (sent && warnings.length > 0) approvalPage.isConfirmed = true
    return sent
  }

  const approve = async ({ uuid, isResetApprove }: OrderedStep): Promise<StepResult> => {
    const amount = isResetApprove ? '0' : getApprovedAmount(order)
    const approveInfo = buildApproveInfo(order, amount)
    const sent =
      (await findSent({ order, uuid })) ??
      (await findWaiting(approveInfo)) ??
      (await sendApproval({ approvesInfo: [approveInfo], uuid }))
    if (!sent) return undefined
    await serviceSwap.setApprovingTransaction({
      swapType: order.swapType,
      protocol: quote.protocol ?? EProtocolOfExchange.SWAP,
      provider: quote.info.provider,
      providerName: quote.info.providerName,
      quoteId: quote.quoteId,
      fromToken: quote.fromTokenInfo,
      toToken: quote.toTokenInfo,
      amount,
      toAmount: quote.toAmount ?? '',
      useAddress: order.address,
      spenderAddress: approveInfo.spender,
      kind: quote.kind ?? ESwapQuoteKind.SELL,
      resetApproveValue: isResetApprove ? getApprovedAmount(order) : '0',
      resetApproveIsMax: order.isUnlimitedApproval,
      status: ESwapApproveTransactionStatus.PENDING,
      txId: sent.txid,
      uuid,
    })
    return { txHash: sent.txid }
  }

  const wrap = async ({ uuid }: OrderedStep): Promise<StepResult> => {
    const earlier = await findSent({ order, uuid })
    if (earlier) return { txHash: earlier.txid }
    return sendSwap({
      wrappedInfo: buildWrappedInfo(order),
      swapInfo: buildSwapInfo(order),
      uuid,
      disableMev,
    })
  }

  const actions: Record<ESwapStepType, (step: OrderedStep) => Promise<StepResult>> = {
    [ESwapStepType.APPROVE_TX]: approve,
    [ESwapStepType.WRAP_TX]: wrap,
    [ESwapStepType.SEND_TX]: swap,
    [ESwapStepType.BATCH_APPROVE_SWAP]: swap,
    [ESwapStepType.SIGN_MESSAGE]: async () => {
      const placed = await signOrder({ order, begunAt, isWanted, askForSignature, onProgress })
      if (placed) logSwapCreateOrder({ order, swapInfo: buildSwapInfo(order) })
      return placed
    },
  }
  return (step: OrderedStep) => {
    if (!order.address) throw new KelvraLocalError('The account has no address on this network')
    return actions[step.type](step)
  }
}
