import {
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
  type ParamListBase,
  type PathConfigMap,
} from '@react-navigation/native'
import { EGalleryRoutes, ERootRoutes, type RootParamList } from '@shared/routes'

type RouteTree = { name: string; rewrite?: string; exact?: boolean; children?: readonly RouteTree[] }

type Addresses = { initialRouteName?: string; screens: PathConfigMap<ParamListBase> }

/** The gallery stands alone, without the wallet beneath it. Its many pages aren't known before it is opened. */
function openGallery(path: string): ReturnType<typeof getStateFromPath> {
  const match = /^\/gallery(?:\/(\w+))?\/?$/.exec(path)
  if (!match) return undefined
  const names = match[1] ? [EGalleryRoutes.Components, `${match[1]}Gallery`] : [EGalleryRoutes.Components]
  return { routes: [{ name: ERootRoutes.Gallery, state: { routes: names.map((name) => ({ name })) } }] }
}

const toGalleryPath = (page: string) =>
  page === EGalleryRoutes.Components ? '/gallery' : /^(\w+)Gallery$/.exec(page)?.[1].replace(/^/, '/gallery/')

type OpenPages = { index?: number; routes: readonly { name: string; state?: OpenPages }[] }

/** A story may be a small app of its own: its pages have the story's address. */
function findGalleryPath({ routes, index = routes.length - 1 }: OpenPages): string | undefined {
  const { name, state } = routes[index]
  return toGalleryPath(name) ?? (state && findGalleryPath(state))
}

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
      return openGallery(path) ?? getStateFromPath(path, addresses)
    },
    getPathFromState: (state, options) => findGalleryPath(state) ?? getPathFromState(state, options),
  }
}
