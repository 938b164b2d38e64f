import type { SwapStep } from '@kit/states/jotai/contexts/swap'
import { ESwapStepStatus, ESwapStepType } from '@shared/enums/swap'

const { READY, PENDING, FAILED } = ESwapStepStatus

export type ReviewProgress = ReturnType<typeof readReviewProgress>

/** What the steps say: whether money has left, may have, or hasn't. `next` is the first that isn't done. */
export function readReviewProgress(steps: readonly SwapStep[], next: SwapStep | undefined) {
  const last = steps.at(-1)
  const isSent = Boolean(last?.txHash ?? last?.orderId)
  const hasBegun = steps.some(({ status }) => status !== READY)
  return {
    hasBegun,
    /** The swap or the order itself, not only its approval. */
    isSent,
    isRunning: next?.status === PENDING && !isSent,
    hasBroughtNothing: isSent && last?.status === FAILED,
    /** Closing the review doesn't stop it, and the form would offer the same once more. */
    isOnItsWay: isSent || last?.status === PENDING || last?.isUnsure === true,
    isBeingSent: next?.status === PENDING && !next.txHash && !next.orderId,
    hasApproved: steps.some(
      ({ type, txHash, isResetApprove }) => type === ESwapStepType.APPROVE_TX && txHash && !isResetApprove,
    ),
    /** A payment that has begun may be out. An order isn't, unless nobody knows. */
    isUnsent: !hasBegun || (next?.type === ESwapStepType.SIGN_MESSAGE && !next.isUnsure),
  }
}
