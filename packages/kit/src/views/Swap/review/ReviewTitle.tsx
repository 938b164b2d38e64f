import { useIntl } from 'react-intl'
import { useSwapPreSwapStateAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'

/** The sheet stays open while the order is carried out, and is no review any more. */
export function ReviewTitle() {
  const { formatMessage } = useIntl()
  const [{ steps, preSwapData }] = useSwapPreSwapStateAtom()
  const findTitle = () => {
    if (steps.every(({ status }) => status === ESwapStepStatus.READY))
      return ETranslations.global_review_order
    if (preSwapData.swapType === ESwapTabSwitchType.LIMIT) return ETranslations.limit_order_detail_title
    const { status, txHash, orderId } = steps.at(-1) ?? {}
    if (status === ESwapStepStatus.SUCCESS) return ETranslations.swap_page_toast_swap_successful
    // What wasn't sent can be tried again.
    const hasFailed = status === ESwapStepStatus.FAILED && (txHash ?? orderId) !== undefined
    return hasFailed ? ETranslations.swap_page_toast_swap_failed : ETranslations.swap_history_detail_title
  }
  return formatMessage({ id: findTitle() })
}
