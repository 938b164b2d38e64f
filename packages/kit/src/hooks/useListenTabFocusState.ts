import { useOnRouterChange } from '@components/index'
import { ERootRoutes, ETabRoutes } from '@shared/routes'

const coveringRoutes: string[] = [ERootRoutes.Modal, ERootRoutes.iOSFullScreen]

/** Tells at once and at each change of pages whether one of the tabs is in front, and whether something covers it. */
export function useListenTabFocusState(
  tabs: ETabRoutes | readonly ETabRoutes[],
  onChange: (isFocused: boolean, isHiddenByModal: boolean) => void,
): void {
  const watched: readonly string[] = [tabs].flat()
  useOnRouterChange((state) => {
    const routes = state?.routes ?? []
    const main = routes.find(({ name }) => name === ERootRoutes.Main)?.state
    const tab = main?.routes[main.index ?? 0]?.name ?? ETabRoutes.Home
    onChange(
      watched.includes(tab),
      routes.some(({ name }) => coveringRoutes.includes(name)),
    )
  })
}
