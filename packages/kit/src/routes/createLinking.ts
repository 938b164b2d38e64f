import {
  getStateFromPath,
  type LinkingOptions,
  type ParamListBase,
  type PathConfigMap,
} from '@react-navigation/native'
import { ERootRoutes, type RootParamList } from '@shared/routes'

export type RouteTree = { name: string; rewrite?: string; exact?: boolean; children?: readonly RouteTree[] }

type Addresses = { initialRouteName?: string; screens: PathConfigMap<ParamListBase> }

/** Stands alone, without the wallet beneath it. */
const galleryAddresses = { screens: { [ERootRoutes.Gallery]: 'gallery/:story?' } }

/** Below what a link opens lies the first page of its stack, so that there is a way back. */
function toAddresses(routes: readonly RouteTree[]): Addresses {
  const screens = routes.flatMap(({ name, rewrite, exact, children }) => {
    const inner = children && toAddresses(children)
    const isReachable = inner ? Object.keys(inner.screens).length > 0 : rewrite !== undefined
    return isReachable ? [[name, { path: rewrite ?? name, exact, ...inner }] as const] : []
  })
  return {
    initialRouteName: routes.find(({ rewrite }) => rewrite === '/')?.name,
    screens: Object.fromEntries(screens),
  }
}

/**
 * What the bare address opens. The library would find the same, but compares names as the browser's languages do, whose
 * first use holds the first screen up.
 */
function openHome(routes: readonly RouteTree[]): ReturnType<typeof getStateFromPath> {
  const home = routes.find(({ rewrite }) => rewrite === '/')
  if (!home) return undefined
  const { name, children } = home
  return { routes: [children ? { name, state: openHome(children) } : { name, path: '' }] }
}

/** Gives the pages their addresses. What else a link carries than its path names is dropped. */
export function createLinking(routes: readonly RouteTree[]): LinkingOptions<RootParamList> {
  const addresses = { ...toAddresses(routes), initialRouteName: ERootRoutes.Main } as const
  return {
    prefixes: [],
    config: addresses,
    getStateFromPath: (link) => {
      const [path] = link.split('?')
      if (path === '/') return openHome(routes)
      return getStateFromPath(path, galleryAddresses) ?? getStateFromPath(path, addresses)
    },
  }
}
