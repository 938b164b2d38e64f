import type { PageOrder } from '@bridge/siteView'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createSiteView } from './createSiteView'
import type { WebViewNavigation } from './types'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const open = () => {
  const orders: PageOrder[] = []
  let tab: WebViewNavigation = {}
  const view = createSiteView({
    onNavigation: (navigation) => (tab = { ...tab, ...navigation }),
    order: (_frame, order) => orders.push(order),
  })
  const newest = () => view.read().frames.at(-1)?.name ?? ''
  const tell = (kind: 'shown' | 'failed', url: string) =>
    view.hearBrowser(
      kind === 'shown' ? { kind, url, frame: newest() } : { kind, url, frame: newest(), reason: 'Failed' },
    )
  const leave = (url: string, isByUser = true) =>
    view.hearBrowser({ kind: 'leaves', url, isByUser, frame: view.read().shown ?? newest() })
  const show = (path: string) => tell('shown', `https://site.example/${path}`)
  const go = (path: string, isByUser?: boolean) => {
    leave(`https://site.example/${path}`, isByUser)
    show(path)
  }
  const push = (path: string, place: number) =>
    view.hearPage(newest(), {
      kind: 'moved',
      url: `https://site.example/${path}`,
      place,
      isNew: true,
      isByUser: true,
    })
  view.loadUrl('https://site.example/first')
  show('first')
  return { view, orders, tell, leave, show, go, push, readTab: () => tab }
}

it('goes back past pages that only lead on, and within a page without loading it', () => {
  const { view, orders, show, go, push, readTab } = open()
  push('first#1', 1)
  go('passing')
  go('last', false)
  view.goBack()
  expect(view.read().frames.at(-1)?.url).toBe('https://site.example/first#1')
  // What is shown keeps its address until then.
  expect(readTab().url).toBe('https://site.example/last')
  show('first#1')
  expect(readTab()).toMatchObject({
    url: 'https://site.example/first#1',
    canGoBack: true,
    canGoForward: true,
  })

  push('first#2', 1)
  expect(readTab()).toMatchObject({ canGoForward: false })
  view.goBack()
  expect(orders).toEqual([{ kind: 'go', place: 0 }])
})

it('goes back from what is still on its way', () => {
  const { view, leave, go, show, readTab } = open()
  const { shown } = view.read()
  leave('https://site.example/slow')
  expect(readTab()).toMatchObject({ loading: true, canGoBack: true })
  view.goBack()
  expect(view.read().frames).toEqual([{ name: shown, url: 'https://site.example/first' }])
  expect(readTab()).toMatchObject({ loading: false, canGoBack: false })

  go('second')
  go('third')
  view.goBack()
  view.goBack()
  expect(view.read().frames.at(-1)?.url).toBe('https://site.example/first')
  expect(readTab()).toMatchObject({ canGoBack: false, canGoForward: true })
  show('first')
  view.goForward()
  view.goBack()
  expect(view.read().frames).toHaveLength(1)
  expect(readTab()).toMatchObject({ url: 'https://site.example/first', loading: false })
})

it('says where it is when there is no page, and finds back', () => {
  const { view, tell, leave, show, readTab } = open()
  leave('http://site.example/plain')
  expect(view.read()).toMatchObject({ frames: [], failure: undefined })
  expect(readTab()).toMatchObject({ url: 'http://site.example/plain', loading: false, canGoBack: true })

  view.loadUrl('https://gone.example/')
  tell('failed', 'https://gone.example/')
  expect(view.read()).toMatchObject({ frames: [], failure: { url: 'https://gone.example/' } })
  view.reload()
  tell('failed', 'https://gone.example/')
  view.goBack()
  view.goBack()
  show('first')
  expect(readTab()).toMatchObject({ url: 'https://site.example/first', canGoBack: false, canGoForward: true })
})

it('keeps the page when there is nothing in its place', () => {
  const { view, leave, readTab } = open()
  const { shown } = view.read()
  leave('https://site.example/empty')
  view.finish(view.read().frames.at(-1)?.name ?? '')
  vi.runAllTimers()
  expect(view.read()).toMatchObject({ shown, frames: [{ name: shown }] })
  expect(readTab()).toMatchObject({ url: 'https://site.example/first', loading: false, canGoBack: false })
})

it('keeps the page when a link ends at another app, and follows one such link after each tap', () => {
  const { view, leave, readTab } = open()
  const { shown = '' } = view.read()
  const connect = (url: string) => {
    vi.advanceTimersByTime(1000)
    leave('https://site.example/connect')
    const frame = view.read().frames.at(-1)?.name ?? ''
    view.hearBrowser({ kind: 'leaves', url, isByUser: false, frame })
    expect(view.read()).toMatchObject({ shown, frames: [{ name: shown }] })
    return readTab()
  }
  // For the app to open.
  expect(connect('wc:first@2')).toMatchObject({ url: 'wc:first@2', loading: false, canGoBack: false })
  expect(connect('wc:unasked@2')).toMatchObject({ url: 'wc:first@2', loading: false })
  view.hearBrowser({ kind: 'tapped', frame: shown })
  expect(connect('wc:again@2')).toMatchObject({ url: 'wc:again@2' })
})

it('opens an address with a login, which browsers refuse to frames, without it', () => {
  const { view } = open()
  view.loadUrl('https://me:secret@site.example/')
  expect(view.read().frames.at(-1)?.url).toBe('https://site.example/')
})
