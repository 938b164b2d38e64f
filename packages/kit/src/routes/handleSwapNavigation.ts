/*
 * Reads the navigation tree once and passes its findings to the callback synchronously.
 */
import type { NavigationState, PartialState } from '@react-navigation/native'
import { rootNavigationRef } from '@components/index'
import { EModalSwapRoutes, ETabRoutes } from '@shared/routes'

type SwapNavigation = {
  isInSwapTab: boolean
  isHasSwapModal: boolean
  isSwapModalOnTheTop: boolean
  hasModal: boolean
}

type State = NavigationState | PartialState<NavigationState> | undefined

const isSwapPage = ({ name }: { name: string }) => name === EModalSwapRoutes.SwapMainLand

/** Tells where the swap pages stand among the open ones; nothing while there are no pages yet. */
export function handleSwapNavigation(callback: (found: SwapNavigation) => void): void {
  const root = rootNavigationRef.current?.getRootState()
  if (!root) return
  // The first root route holds the tabs; whatever follows lies above them and counts as a modal.
  const [main, ...areas] = root.routes
  const tabs: State = main.state

  // Swap pages are sought three levels down: area, stack, page.
  const area = areas.find(({ state }) => state?.routes.some((stack) => stack.state?.routes.some(isSwapPage)))
  const stacks = area?.state?.routes ?? []
  const stack = stacks.findLast(({ state }) => state?.routes.some(isSwapPage))
  const pages = stack?.state?.routes ?? []

  // On top means the last area, its last stack, and no page after the first swap page: with two
  // pages and swap at index 0, 0 isn't 1, so it is false.
  callback({
    isInSwapTab: tabs?.routes[tabs.index ?? 0]?.name === ETabRoutes.Swap,
    isHasSwapModal: area !== undefined,
    isSwapModalOnTheTop:
      area !== undefined &&
      area === areas.at(-1) &&
      stack === stacks.at(-1) &&
      pages.findIndex(isSwapPage) === pages.length - 1,
    hasModal: areas.length > 0,
  })
}
