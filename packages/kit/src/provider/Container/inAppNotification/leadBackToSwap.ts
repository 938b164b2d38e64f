import { rootNavigationRef } from '@components/index'
import { handleSwapNavigation } from '@kit/routes/handleSwapNavigation'
import { wait } from '@shared/helpers/timingHelpers'
import { EModalRoutes, ERootRoutes } from '@shared/routes'

const closingMs = 50

type SwapPlace = Parameters<Parameters<typeof handleSwapNavigation>[0]>[0]

export function findSwap(): SwapPlace | undefined {
  let found: SwapPlace | undefined
  handleSwapNavigation((place) => (found = place))
  return found
}

export const isOnSwapForm = ({ isInSwapTab, hasModal, isSwapModalOnTheTop }: SwapPlace): boolean =>
  isInSwapTab ? !hasModal : isSwapModalOnTheTop

/** A page on which the user is paying or signing isn't closed under their hands. */
function isPaying(): boolean {
  const area = rootNavigationRef.getRootState()?.routes.at(-1)
  return (
    area?.name === ERootRoutes.Modal && area.state?.routes.at(-1)?.name === EModalRoutes.SignatureConfirmModal
  )
}

/**
 * Closes what lies over the swap form, or over the tabs where an order waits in that of swaps. Says whether the form is in
 * front then, if there is one.
 */
export async function leadBackToSwap({ isAwaitedInTab = false } = {}): Promise<'form' | 'none' | 'stopped'> {
  for (;;) {
    const place = findSwap()
    if (!place) return 'stopped'
    if (isOnSwapForm(place)) return 'form'
    const isBelow = place.isInSwapTab || place.isHasSwapModal || (isAwaitedInTab && place.hasModal)
    if (!isBelow) return 'none'
    if (isPaying() || !rootNavigationRef.canGoBack()) return 'stopped'
    const before = rootNavigationRef.getRootState()
    rootNavigationRef.goBack()
    await wait(closingMs)
    // A page that can't be closed now has its reasons.
    if (rootNavigationRef.getRootState() === before) return 'stopped'
  }
}
