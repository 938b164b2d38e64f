import { useAppEvent } from '@kit/hooks/useAppEvent'
import { answerQuestion } from '@kit/utils/answerQuestion'
import { showFeeInfoOverflowConfirm } from '@kit/utils/showFeeInfoOverflowConfirm'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Asks whether to pay a fee that looks too high or couldn't be checked. */
export function VerifyTxContainer() {
  useAppEvent(EAppEventBusNames.doubleConfirmTxFeeInfo, ({ promiseId, doubt }) =>
    answerQuestion({ promiseId, ask: () => showFeeInfoOverflowConfirm(doubt) }),
  )
  return null
}
