/*
 * Runs the bridges against each other and against hand-made messages. Two simple bridges joined as
 * page and wallet show whole conversations, a wallet side that only records what it sends shows
 * how single messages are judged, and a stubbed window stands in for frames. Mocks, globals and
 * timers are put back after each test, but the flag for the frame listener lives in its module, so
 * the frame test resets it itself.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { JsBridgeBase, type JsBridgeConfig } from './JsBridgeBase'
import { JsBridgeIframe, setPostMessageListenerFlag } from './JsBridgeIframe'
import { JsBridgeSimple } from './JsBridgeSimple'

beforeEach(() => {
  // Bridges write their error events to the console in development, and many of these tests cause
  // errors on purpose.
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

const site = { origin: 'https://site.example' }

/**
 * Sends nowhere. The payloads are JSON text by default, so a test can parse them again.
 */
class WalletSide extends JsBridgeBase {
  readonly sent: string[] = []
  sendPayload(payload: unknown) {
    this.sent.push(String(payload))
  }
}

const openWalletSide = (config?: JsBridgeConfig) => {
  const bridge = new WalletSide(config)
  // Stops the sweep, so no timer outlives the test. Receiving and sending still work.
  bridge.close()
  return { bridge, readSent: () => bridge.sent.map((text): unknown => JSON.parse(text)) }
}

/**
 * Both directions are needed: the request goes through one remote and its answer comes back
 * through the other.
 */
const openPair = (receiveHandler: JsBridgeConfig['receiveHandler']) => {
  const [page, wallet] = [new JsBridgeSimple(), new JsBridgeSimple({ receiveHandler })]
  page.setRemote(wallet)
  wallet.setRemote(page)
  return { page, wallet }
}

it('carries answers and errors back to whoever asked', async () => {
  // An object that contains itself can't be made into JSON, so sending it fails.
  const circle: { self?: unknown } = {}
  circle.self = circle
  const { page } = openPair(async ({ data }) => {
    if (data === 'fail') throw Object.assign(new TypeError('No'), { code: 4001, data: { why: 1 } })
    if (data === 'unsendable') return circle
    if (data === 'unsendable error') throw Object.assign(new Error('Odd'), { code: 5, data: circle })
    // The slow request is asked first and answered last, so the answers can only be matched by
    // their ids.
    await new Promise((resolve) => setTimeout(resolve, data === 'slow' ? 5 : 0))
    return { got: data }
  })
  const ask = (data: unknown) => page.request({ data, scope: 'ethereum' })
  expect(await Promise.all([ask('slow'), ask([2])])).toEqual([{ got: 'slow' }, { got: [2] }])
  await expect(ask('fail')).rejects.toMatchObject({ code: 4001, message: 'No', data: { why: 1 } })
  // The handler succeeded, but its result couldn't be sent. The failure of JSON.stringify is what
  // arrives in its place.
  await expect(ask('unsendable')).rejects.toThrow('circular')
  // Here the error's data can't be sent either, so the second attempt arrives with the code and
  // message alone.
  await expect(ask('unsendable error')).rejects.toMatchObject({ code: 5, message: 'Odd' })
  // The wallet itself refuses it, so nobody will answer.
  await expect(page.request({ data: 1 })).rejects.toThrow('[payload.scope] is required')
  // Sending throws at once, and request turns that into a rejection.
  await expect(new JsBridgeSimple().request({ data: 1, scope: 'a' })).rejects.toThrow('remote not set.')
})

it('refuses what is no message, or of nobody known', () => {
  const { bridge } = openWalletSide()
  const heard = vi.fn()
  bridge.on('message', heard)
  // The origin and internal given in here must have no effect: only what is passed as the sender
  // counts.
  const request = { type: 'REQUEST', scope: 'ethereum', origin: 'https://forged.example', internal: true }
  // Each case is a payload, its sender and a part of the error. The one with 7 is internal because
  // the missing scope would otherwise be reported before the type.
  const cases: [unknown, object | undefined, string][] = [
    ['', site, 'receive() payload is empty'],
    [undefined, site, 'receive() payload is empty'],
    ['{', site, 'JSON.parse payloadReceived failed'],
    ['7', { internal: true, ...site }, 'payload type not support yet (type=undefined)'],
    [request, undefined, '[payload.origin] is required'],
    [{ ...request, scope: undefined }, site, '[payload.scope] is required'],
    [{ type: 'RESPONSE', scope: 'a' }, site, 'a response needs an id'],
    [{ type: 'OTHER', scope: 'a' }, site, '(type=OTHER)'],
  ]
  for (const [payload, sender, reason] of cases) {
    expect(() => bridge.receive(payload, sender)).toThrow(reason)
  }
  expect(heard).not.toHaveBeenCalled()

  bridge.receive(request, site)
  // The origin is the sender's, and internal is false although the message says true.
  expect(heard).toHaveBeenCalledWith(expect.objectContaining({ ...site, internal: false }))
  expect(bridge.remoteInfo).toEqual({ ...site, remoteId: '' })
})

it('leaves out whom it was told to leave out', async () => {
  const receiveHandler = vi.fn()
  const { bridge, readSent } = openWalletSide({ receiveHandler })
  // Internal, so that it passes without a scope.
  const ask = (fields?: object) =>
    bridge.receive({ id: 2, type: 'REQUEST', ...fields }, { ...site, internal: true })
  bridge.globalOnMessageEnabled = false
  ask()
  bridge.globalOnMessageEnabled = true
  bridge.isExtUi = true
  ask({ name: 'publicConfig' })
  // The handler would be called within receive, so this can be checked without waiting.
  expect(receiveHandler).not.toHaveBeenCalled()
  ask()
  // Exactly one response: the two requests left out before must not be answered late.
  await vi.waitFor(() => expect(readSent()).toMatchObject([{ id: 2, peerOrigin: site.origin }]))
})

it('gives each answer to the page that asked', async () => {
  const { bridge, readSent } = openWalletSide()
  const answer = bridge.request({ data: 'a', scope: 'ethereum', remoteId: 'second' })
  // The counter starts at 1 and is raised before use, hence the id 2.
  expect(readSent()).toMatchObject([{ id: 2, type: 'REQUEST', data: 'a' }])
  const respond = (fields: object) =>
    bridge.receive({ type: 'RESPONSE', id: 2, scope: 'ethereum', ...fields }, site)
  // Of these four responses only the third may count: the first has another page's remoteId, the
  // second an unknown id, and the fourth comes after the request was settled.
  respond({ remoteId: 'first', data: 'of the page before' })
  respond({ id: 9, remoteId: 'second', data: 'of no request' })
  respond({ remoteId: 'second', data: 'mine' })
  respond({ remoteId: 'second', data: 'once more' })
  expect(await answer).toBe('mine')
})

it('ends requests that nobody answers, and only those', async () => {
  vi.useFakeTimers()
  // At one go: what other test files have left running would take its turns in between, some ten times a second.
  const pass = async (ms: number) => {
    vi.advanceTimersByTime(ms)
    // Lets the promise callbacks run, so that a rejection has reached its catch before the test
    // looks.
    await vi.advanceTimersByTimeAsync(0)
  }
  // Made directly, because openWalletSide would close it and stop the sweep that is tested here.
  const bridge = new WalletSide()
  const settled = vi.fn()
  bridge.request({ data: 1, scope: 'a' }).catch(settled)
  // At the first sweep the request is exactly as old as the timeout, which isn't yet too old. The
  // second sweep ends it.
  await pass(600_000)
  expect(settled).not.toHaveBeenCalled()
  await pass(600_000)
  expect(settled).toHaveBeenCalledWith(expect.objectContaining({ code: expect.any(Number) }))

  // Simple bridges have no timeout, so even after six times the default this request is still open
  // and the count stays at one.
  const { page } = openPair(() => new Promise(() => undefined))
  page.request({ data: 1, scope: 'a' }).catch(settled)
  await pass(3_600_000)
  expect(settled).toHaveBeenCalledOnce()
})

it('hears one frame at its own origin, by the first bridge of a page', () => {
  let dispatch = (_event: object) => {}
  // Keeps the listener that was added last, so calling dispatch plays a message event to it.
  const addEventListener = (_name: string, listener: typeof dispatch) => (dispatch = listener)
  vi.stubGlobal('window', { location: site, addEventListener })
  const remoteFrame = { postMessage: vi.fn() } as unknown as Window
  const names = { channel: 'c', selfFrameName: 'a', remoteFrameName: 'b', remoteFrame }
  const open = () => {
    const heard = vi.fn()
    // Without a timeout there is no sweep that would have to be stopped.
    const bridge = new JsBridgeIframe({ ...names, timeout: 0 })
    bridge.on('message', heard)
    return { bridge, heard }
  }
  const [first, second] = [open(), open()]
  const message = { type: 'REQUEST', scope: 's' }
  const event = { source: remoteFrame, ...site, data: { channel: 'c', frameName: 'b', payload: message } }
  dispatch(event)
  expect(first.heard).toHaveBeenCalledOnce()
  // Each of these four events differs from the accepted one in a single point: window, origin,
  // channel or frame name.
  dispatch({ ...event, source: {} })
  dispatch({ ...event, origin: 'https://moved.example' })
  dispatch({ ...event, data: { ...event.data, channel: 'other' } })
  dispatch({ ...event, data: { ...event.data, frameName: 'other' } })
  expect(first.heard).toHaveBeenCalledOnce()
  expect(second.heard).not.toHaveBeenCalled()

  // With the flag down, the third bridge adds its listener, which takes the place of the first one
  // in dispatch.
  setPostMessageListenerFlag(false)
  const third = open()
  dispatch(event)
  expect(third.heard).toHaveBeenCalledOnce()
  // The third bridge has set the flag again, and a bridge made later in the same module would
  // otherwise hear nothing.
  setPostMessageListenerFlag(false)

  first.bridge.requestSync({ data: 1, scope: 's' })
  const payload = expect.objectContaining({ type: 'REQUEST', data: 1 })
  const envelope = { channel: 'c', frameName: 'a', payload, direction: '' }
  // The payload is an object, not text, and the target origin is the page's own, as the config
  // names none.
  expect(remoteFrame.postMessage).toHaveBeenCalledWith(envelope, site.origin)
})
