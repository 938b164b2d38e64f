/*
 * Runs the talk between a site and the wallet through a fake web view: `openFrame` catches the
 * listener that `connectSiteFrame` registers, `ask` plays the page by calling it, and what the
 * wallet posts back gathers in `posted`. The clock is faked, so minutes of waiting pass at once.
 * Answers travel through promises, so a test advances the timers, if only by 0, before it expects
 * one in `posted`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BridgeError } from '@bridge/bridgeErrors'
import { siteChannel } from '@bridge/frameEnvelope'
import type { AwaitedRequest } from '@bridge/messages'
import type { WebView } from '@platform/ports/webView'
import { connectSiteFrame } from './connectSiteFrame'
import { SitePages } from './SitePages'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const good = 'https://good.example'

const openFrame = (answer: (request: AwaitedRequest) => Promise<unknown>) => {
  const sitePages = new SitePages()
  const posted: { origin: string; payload: unknown }[] = []
  // Replaced as soon as `connectSiteFrame` calls `connect`; `ask` reaches nobody before that.
  let hear: Parameters<WebView['connect']>[0]['onMessage'] = () => {}
  const webView: Pick<WebView, 'connect'> = {
    connect: ({ onMessage }) => {
      hear = onMessage
      return {
        post: ({ data, origin }) => {
          const { payload } = data as { payload: string }
          posted.push({ origin, payload: JSON.parse(payload) })
        },
        close: () => {},
      }
    },
  }
  const frame = {} as HTMLIFrameElement
  connectSiteFrame({ frame, answer, sitePages, webView })
  // Origin and `remoteId` together tell pages apart: asking from another origin counts as a new
  // page and ends what the one before still waits for.
  const ask = (origin: string, remoteId = 'page') => {
    const payload = { id: 2, type: 'REQUEST', scope: 'ethereum', remoteId, data: {} }
    hear({ data: { channel: siteChannel.channel, frameName: siteChannel.pageName, payload }, origin })
  }
  return { ask, posted, sitePages }
}

/** A page gives up after ten minutes at the earliest. */
it('ends a request before the site gives it up', async () => {
  const { ask, posted } = openFrame(
    ({ signal }) => new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason))),
  )
  ask(good)
  // Nine minutes are below the 590 seconds that a request may wait, so nothing is posted yet.
  await vi.advanceTimersByTimeAsync(540_000)
  expect(posted).toEqual([])
  // Makes 595 seconds: past the 590 at which the signal aborts, short of the page's own 600.
  await vi.advanceTimersByTimeAsync(55_000)
  const payload = expect.objectContaining({ id: 2, error: expect.objectContaining({ code: 4008 }) })
  expect(posted).toEqual([{ origin: good, payload }])
})

it.each([
  ['what is meant for it', new BridgeError({ code: 3, message: 'No', data: '0x1' }), { data: '0x1' }],
  [
    'nothing of the user’s node',
    Object.assign(new Error('No'), { code: 3, data: 'key', payload: 'key' }),
    {},
  ],
])('tells a site of an error %s', async (_, error, more) => {
  const { ask, posted } = openFrame(() => Promise.reject(error))
  ask(good)
  await vi.advanceTimersByTimeAsync(0)
  expect(posted).toMatchObject([{ payload: { id: 2 } }])
  // Compared exactly, since `toMatchObject` above would let an additional `data` or `payload`
  // pass.
  expect(Reflect.get(Object(posted[0].payload), 'error')).toEqual({ code: 3, message: 'No', ...more })
})

it('spends no time on a site that asks without end, and hears it again later', async () => {
  const { ask, posted } = openFrame(async () => null)
  for (let count = 0; count < 5000; count += 1) ask(good)
  await vi.advanceTimersByTimeAsync(0)
  const codes = posted.map(({ payload }) => Object(Object(payload).error).code)
  // Of 5000 requests the first 500 are answered, the next 500 refused with -32005, and the other
  // 4000 dropped without a reply.
  expect([codes.length, codes.filter((code) => code === -32_005).length]).toEqual([1000, 500])
  await vi.advanceTimersByTimeAsync(1000)
  posted.length = 0
  ask(good)
  await vi.advanceTimersByTimeAsync(0)
  expect(posted).toMatchObject([{ payload: { data: null } }])
})

it('tells an event to the origin for which it was made, wherever the frame went meanwhile', async () => {
  const { ask, posted, sitePages } = openFrame(async () => null)
  sitePages.send({ scope: 'ethereum', message: { method: 'nobody is there' } })
  ask(good)
  await vi.advanceTimersByTimeAsync(0)
  posted.length = 0
  let finish = () => {}
  // Stays pending until `finish` is called, so that the frame can move to another site in between.
  // `send` has to call this function before then, or `finish` would still be the empty one.
  const message = ({ origin }: { origin: string }) =>
    new Promise<{ method: string }>((resolve) => (finish = () => resolve({ method: `for ${origin}` })))
  sitePages.send({ scope: 'ethereum', message })
  sitePages.send({ scope: 'ethereum', message: { method: 'for others' }, targetOrigin: 'https://a.example' })
  ask('https://evil.example')
  finish()
  await vi.advanceTimersByTimeAsync(0)
  const data = { method: `for ${good}` }
  expect(posted).toContainEqual({ origin: good, payload: expect.objectContaining({ data }) })
  expect(JSON.stringify(posted)).not.toContain('for others')
})
