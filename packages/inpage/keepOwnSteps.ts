import type { PageReport } from '@bridge/siteView'

type Place = { url: string; state: unknown; scroll: [number, number] }

const isSameButForHash = (a: string, b: string) => a.split('#')[0] === b.split('#')[0]

/**
 * The wallet and all its frames share the browser's history: closing a page of the wallet would throw the site back. So
 * a page's steps are kept here. `tell` is missing in frames within a site, whose steps nobody else counts.
 */
export function keepOwnSteps(tell?: (report: PageReport) => void): { go: (place: number) => void } {
  const { history, navigation } = window
  const replaceState = history.replaceState.bind(history)
  const openWindow = window.open.bind(window)
  const readPlace = (): Place => ({ url: location.href, state: history.state, scroll: [scrollX, scrollY] })
  let places = [readPlace()]
  let here = 0

  const arrive = ({ isNew }: { isNew: boolean }) => {
    if (isNew) places = places.slice(0, ++here)
    places[here] = readPlace()
    const isByUser = navigator.userActivation.hasBeenActive
    tell?.({ kind: 'moved', url: location.href, place: here, isNew, isByUser })
  }
  const leave = () => {
    places[here].scroll = [scrollX, scrollY]
  }

  const go = (place: number) => {
    const next = places[place]
    if (!next || place === here) return
    leave()
    const before = location.href
    here = place
    replaceState(next.state, '', next.url)
    tell?.({ kind: 'moved', url: location.href, place, isNew: false, isByUser: true })
    dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
    if (before !== next.url && isSameButForHash(before, next.url)) {
      dispatchEvent(new HashChangeEvent('hashchange', { oldURL: before, newURL: next.url }))
    }
    // The site shows first what was there.
    if (history.scrollRestoration === 'auto') setTimeout(() => scrollTo(...next.scroll))
  }
  const step = (by = 0) => {
    if (by === 0) location.reload()
    else if (tell) tell({ kind: 'steps', by })
    else go(here + by)
  }

  Object.assign(History.prototype, {
    pushState: (state: unknown, _: string, url?: string | URL | null) => {
      leave()
      replaceState(state, '', url)
      arrive({ isNew: true })
    },
    replaceState: (state: unknown, _: string, url?: string | URL | null) => {
      replaceState(state, '', url)
      arrive({ isNew: false })
    },
    back: () => step(-1),
    forward: () => step(1),
    go: step,
  })

  let isThrownBack = false
  navigation.addEventListener('navigate', (event) => {
    const { navigationType, hashChange, cancelable, formData, destination } = event
    const { url } = destination
    isThrownBack = navigationType === 'traverse'
    if (tell && cancelable && !isThrownBack && url.startsWith('http:') && location.protocol === 'https:') {
      // The browser would refuse it without a word. The wallet says why.
      event.preventDefault()
      tell({ kind: 'links', url })
      return
    }
    if (tell && cancelable && /^(data|about|blob):/.test(url)) {
      // Such a page names nobody, and could pass for another site.
      event.preventDefault()
      return
    }
    if (cancelable && !/^(https?|about|blob|data):/.test(url)) {
      // It is for another app. In the frame it would leave an error that shuts the wallet out of its own tab.
      event.preventDefault()
      // As a window, it comes with the browser's word on whether the user tapped. The page's own proves nothing.
      if (tell) openWindow(url)
      return
    }
    if (navigationType !== 'push' || !cancelable || formData || !/^https?:/.test(url)) return
    event.preventDefault()
    leave()
    location.replace(url)
    if (hashChange) arrive({ isNew: true })
  })
  // Sites would take their steps by it. All can do without: it is new.
  Reflect.deleteProperty(window, 'navigation')

  window.addEventListener(
    'popstate',
    (event) => {
      if (!event.isTrusted || !isThrownBack) return
      // The wallet went back, and the browser took the page along.
      isThrownBack = false
      event.stopImmediatePropagation()
      replaceState(places[here].state, '', places[here].url)
    },
    true,
  )
  return { go }
}
