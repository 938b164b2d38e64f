import type { PageOrder, PageReport } from '@bridge/siteView'
import { fileReason, type WebViewEvent } from '@platform/ports/webViewExtension'
import { isPage } from '@kit/utils/browser/isPage'
import { createRateLimit } from '@shared/helpers/createRateLimit'
import { canShowInFrame } from './canShowInFrame'
import { addStep, findStep, noSteps, replaceStep, type Steps } from './steps'
import type { WebViewNavigation } from './types'

/** A frame shows one page, and goes with it: what it went through doesn't get into the browser's history. */
type SiteFrame = { name: string; url: string }

type SiteViewState = {
  /** In the order of their opening. The last one may still load behind the one that is shown. */
  frames: readonly SiteFrame[]
  shown?: string
  failure?: { url: string; errorCode: string }
}

type Load = {
  frame: string
  url: string
  /** The step that it shows again; none for a new one. */
  index?: number
  isByUser: boolean
}
type Described = Pick<WebViewNavigation, 'title' | 'favicon'> & { isLoaded?: boolean }

/** Without a word of the extension by then, there was nothing to show. */
const silenceMs = 1000

/** The wallet took the page away. */
export const floodReason = 'Flood'

/** Browsers refuse frames with a login in their address, and don't say so. The site can ask for it. */
const withoutLogin = (address: string): string => {
  const url = new URL(address)
  if (!url.username && !url.password) return address
  url.username = url.password = ''
  return url.href
}

let frameCount = 0

/** Leads one web view: which page it shows, what comes next, and the steps between them. */
export function createSiteView({
  onNavigation,
  order,
}: {
  onNavigation: (navigation: WebViewNavigation) => void
  order: (frame: string, order: PageOrder) => void
}) {
  const listeners = new Set<() => void>()
  let state: SiteViewState = { frames: [] }
  let steps: Steps = noSteps
  let load: Load | undefined
  let page = ''
  let pageCount = 0
  let described: Record<string, Described> = {}
  /** One tap counts for seconds. The site stands still once something covers it, but could bury the user until then. */
  const mayOpenWindow = createRateLimit(1)
  /** Once after each tap in the page. Else a site could throw the user out whenever they come back to it. */
  let mayLeadOut = false

  const change = (next: Partial<SiteViewState>) => {
    state = { ...state, ...next }
    for (const listener of listeners) listener()
  }
  /** What is on its way counts as there: Back leads from it, also to the page that is still shown. */
  const findNext = (direction: 1 | -1) => {
    const isNewStep = load?.index === undefined && load?.isByUser && direction === -1
    return findStep({ ...steps, index: load?.index ?? steps.index + (isNewStep ? 1 : 0) }, direction)
  }
  const report = (navigation: WebViewNavigation) =>
    onNavigation({
      ...navigation,
      isInPlace: true,
      canGoBack: findNext(-1) !== undefined,
      canGoForward: findNext(1) !== undefined,
    })
  const keepFrames = (names: (string | undefined)[]) =>
    state.frames.filter(({ name }) => names.includes(name))

  const open = ({ url: address, ...next }: Omit<Load, 'frame'>) => {
    if (state.shown && !isPage(address)) {
      if (load) dropLoad()
      if (!mayLeadOut || !mayOpenWindow()) return
      mayLeadOut = false
      // Another app opens, or the wallet itself. The site stays.
      onNavigation({ url: address })
      return
    }
    if (!canShowInFrame(address)) {
      load = { ...next, frame: '', url: address }
      // The tab says why.
      showNoPage(address)
      return
    }
    const url = withoutLogin(address)
    const frame = `site-${++frameCount}`
    load = { ...next, frame, url }
    change({ frames: [...keepFrames([state.shown]), { name: frame, url }], failure: undefined })
    // What is shown keeps its address until the next page is there.
    report(state.shown ? { loading: true } : { url, loading: true })
  }

  const dropLoad = () => {
    if (load && !state.shown) {
      const { url } = load
      showNoPage(url, { url, errorCode: '' })
      return
    }
    load = undefined
    change({ frames: keepFrames([state.shown]) })
    report({ loading: false })
  }

  const takeStep = (url: string) => {
    const { index, isByUser = true } = load ?? {}
    const step = { url, page, place: 0 }
    const isAgain = steps.list[steps.index]?.url === url
    const place = index ?? (isAgain ? steps.index : undefined)
    steps =
      place === undefined
        ? addStep(steps, { ...step, isByUser })
        : replaceStep(steps, { ...step, index: place })
    load = undefined
  }

  const showNoPage = (url: string, failure?: SiteViewState['failure']) => {
    page = ''
    takeStep(url)
    change({ frames: [], shown: undefined, failure })
    report({ url, loading: true })
    report({ loading: false })
  }

  const arrive = ({ frame, url }: { frame: string; url: string }) => {
    if (load?.frame !== frame && frame !== state.shown) return
    page = `${frame}-${++pageCount}`
    takeStep(url)
    const { title, favicon, isLoaded } = described[frame] ?? {}
    described = {}
    change({ shown: frame, frames: keepFrames([frame]), failure: undefined })
    report({ url, title, favicon, loading: true })
    if (isLoaded) report({ loading: false })
  }

  const fail = ({ frame, url, reason }: { frame: string; url: string; reason: string }) => {
    if (load?.frame !== frame && frame !== state.shown) return
    if (reason === fileReason && state.shown) dropLoad()
    else showNoPage(url, { url, errorCode: reason })
  }

  const goTo = (index?: number) => {
    const next = index === undefined ? undefined : steps.list[index]
    if (!next || (index === steps.index && !load)) return
    if (next.page !== page || !state.shown) {
      open({ url: next.url, index, isByUser: true })
      return
    }
    if (load) dropLoad()
    if (index !== steps.index) order(state.shown, { kind: 'go', place: next.place })
  }

  return {
    subscribe: (listener: () => void) => {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },
    read: () => state,
    loadUrl: (url: string) => {
      mayLeadOut = true
      open({ url, isByUser: true })
    },
    reload: () => {
      if (load) return open(load)
      const { index } = steps
      if (steps.list[index]) open({ url: steps.list[index].url, index, isByUser: true })
    },
    goBack: () => goTo(findNext(-1)),
    goForward: () => goTo(findNext(1)),
    /** What the extension tells of one of the frames. */
    hearBrowser: (event: WebViewEvent) => {
      const { frame } = event
      if (!state.frames.some(({ name }) => name === frame)) return
      if (event.kind === 'tapped') {
        mayLeadOut = true
        return
      }
      const { url } = event
      if (event.kind === 'shown') arrive(event)
      if (event.kind === 'failed') fail(event)
      if (event.kind === 'opensWindow' && mayOpenWindow()) onNavigation({ url, isNewWindow: true })
      if (event.kind !== 'leaves') return
      if (frame === state.shown) open({ url, isByUser: event.isByUser })
      else if (load?.frame === frame) open({ ...load, url })
    },
    hearPage: (frame: string, message: PageReport) => {
      if (message.kind === 'described') {
        const { title, icon: favicon } = message
        if (frame === state.shown) report({ title, favicon })
        else described[frame] = { ...described[frame], title, favicon }
        return
      }
      if (frame !== state.shown) return
      if (message.kind === 'steps') goTo(steps.index + message.by)
      if (message.kind === 'links') open({ url: message.url, isByUser: true })
      if (message.kind === 'moved') {
        const { url, place, isNew, isByUser } = message
        const index = steps.list.findIndex((step) => step.page === page && step.place === place)
        if (isNew) steps = addStep(steps, { url, page, place, isByUser })
        else if (index >= 0) steps = replaceStep(steps, { url, page, place, index })
        report({ url })
      }
    },
    /** For a page that would keep the user from leaving it. */
    stop: (frame: string) => {
      const url = frame === state.shown ? steps.list[steps.index].url : load?.url
      if (url) fail({ frame, url, reason: floodReason })
    },
    /** The browser is done with what a frame was to show. */
    finish: (frame: string) => {
      if (frame === state.shown) {
        report({ loading: false })
        return
      }
      described[frame] = { ...described[frame], isLoaded: true }
      setTimeout(() => {
        if (load?.frame === frame) dropLoad()
      }, silenceMs)
    },
  }
}
