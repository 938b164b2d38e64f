/*
 * Ties the share dialog to the calling component's in-page dialog, and drops the result so callers
 * needn't wait for it.
 */
import { useInPageDialog } from '@components/index'
import type { SharedPosition } from './ShareCard'
import { showPositionShareDialog } from './showPositionShareDialog'

/** Shares a position as a picture. */
export function useShowPositionShare() {
  const dialog = useInPageDialog()
  return { showPositionShare: (data: SharedPosition) => void showPositionShareDialog({ dialog, data }) }
}
