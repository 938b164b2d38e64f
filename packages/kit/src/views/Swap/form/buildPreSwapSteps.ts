import type { SwapStep } from '@kit/states/jotai/contexts/swap'
import { ESwapBatchTransferType, ESwapStepStatus, ESwapStepType } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'

const { APPROVE_TX, BATCH_APPROVE_SWAP, SEND_TX, SIGN_MESSAGE, WRAP_TX } = ESwapStepType

const text = (id: ETranslations, values?: Record<string, string>) =>
  appLocale.intl.formatMessage({ id }, values)

/** What an offer takes: whatever has to be approved first, then the swap itself. */
export function buildPreSwapSteps(quote: SwapQuoteResult, batchType: ESwapBatchTransferType): SwapStep[] {
  const { fromTokenInfo, toTokenInfo, allowanceResult, info, isWrapped, swapShouldSignedData } = quote
  const symbol = cleanTokenSymbol(fromTokenInfo.symbol)
  const provider = info.providerName
  const step = (type: ESwapStepType, stepTitle: string, more: Partial<SwapStep> = {}): SwapStep => ({
    type,
    status: ESwapStepStatus.READY,
    stepTitle,
    ...more,
  })

  if (isWrapped) {
    const isWrap = fromTokenInfo.isNative
    const token = cleanTokenSymbol((isWrap ? fromTokenInfo : toTokenInfo).symbol)
    return [
      step(
        WRAP_TX,
        text(isWrap ? ETranslations.swap_review_step_wrap : ETranslations.swap_review_step_unwrap, { token }),
      ),
    ]
  }

  const title = text(
    swapShouldSignedData
      ? ETranslations.swap_page_approve_and_sign
      : ETranslations.swap_page_approve_and_swap,
  )
  const approvals = allowanceResult
    ? [
        ...(allowanceResult.shouldResetApprove
          ? [
              step(APPROVE_TX, text(ETranslations.global_revoke_approve, { symbol }), {
                title,
                isResetApprove: true,
              }),
            ]
          : []),
        step(APPROVE_TX, text(ETranslations.swap_page_approve_button, { token: symbol, target: provider }), {
          title,
        }),
      ]
    : []
  if (swapShouldSignedData) {
    return [...approvals, step(SIGN_MESSAGE, text(ETranslations.swap_review_step_sign))]
  }
  if (allowanceResult && batchType !== ESwapBatchTransferType.NORMAL) {
    return [step(BATCH_APPROVE_SWAP, text(ETranslations.swap_review_step_approve_and_swap, { provider }))]
  }
  return [...approvals, step(SEND_TX, text(ETranslations.swap_review_step_swap, { provider }))]
}
