import { useRef } from 'react'
import { useDialogInstance } from '@components/index'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { useListenTabFocusState } from '@kit/hooks/useListenTabFocusState'
import { ETabRoutes } from '@shared/routes'

/**
 * Closes the review once its order is out and another tab in front, whichever comes last. Who comes back, maybe days
 * later, wants the form: how the order ends is told by a notice and the history. What still needs its user stays.
 * Returns what to call when the order is out: a tab that isn't in front is frozen, and draws nothing until it is back.
 */
export function useLeaveOnceSent(createFrom: SwapOrder['createFrom']): () => void {
  const dialog = useDialogInstance()
  const state = useRef({ isSent: false, isAway: false })
  const update = (changes: Partial<typeof state.current>) => {
    Object.assign(state.current, changes)
    const { isSent, isAway } = state.current
    if (isSent && isAway) void dialog.close()
  }
  useListenTabFocusState(ETabRoutes.Swap, (isInFront) =>
    // A form over other pages has no tab, and ends with its page.
    update({ isAway: !isInFront && createFrom === 'swapPage' }),
  )
  return () => update({ isSent: true })
}
