/*
 * Follows calls from the screens' proxy to services and stores, and tests the helpers on that way:
 * decorators, the lookup of addresses, stored callbacks, server requests and time limits. Cases
 * that need a whole background create their own, so no password or callback carries over. Those
 * with fake timers start the work, move the clock and only then await the result; the hook after
 * each case puts real timers and spied functions back.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { KelvraLocalError, PasswordNotSet } from '@shared/errors'
import { backgroundMethod, isBackgroundMethod } from './backgroundMethod'
import { bindRequestHooks } from './bindRequestHooks'
import { bindThis } from './bindThis'
import { createTestBackground } from '../testing/createTestBackground'
import { getBackgroundServiceApi } from './getBackgroundServiceApi'
import { makeTimeoutPromise } from './makeTimeoutPromise'
import { toastIfError } from './toastIfError'
import { waitForDataLoaded } from './waitForDataLoaded'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('carries calls of screens to services and entities', async () => {
  const { backgroundApi, backgroundApiProxy } = createTestBackground()
  const { servicePassword } = backgroundApiProxy
  const { encodeSensitiveText, verifyPassword } = servicePassword
  // Both reads give one function, because stubs are cached by key.
  expect(servicePassword.verifyPassword).toBe(verifyPassword)
  const password = await encodeSensitiveText({ text: 'secret' })
  await expect(verifyPassword({ password })).rejects.toThrow(PasswordNotSet)

  // Set on the service itself and read back through the proxy, which shows that both reach the
  // same instance.
  await backgroundApi.servicePassword.setCachedPassword({ password })
  const answer = servicePassword.getCachedPassword()
  expect(answer).toBeInstanceOf(Promise)
  expect(await answer).toBe(password)
  expect(await backgroundApiProxy.simpleDb.riskyTokens.getConfirmedRiskTokens()).toEqual([])

  // Awaiting a set of stubs must not call anything.
  expect(await Promise.resolve(servicePassword)).toBe(servicePassword)
  // This name is refused for lacking the mark, the next one because no such method exists.
  await expect(backgroundApiProxy.callBackground('servicePassword.init')).rejects.toThrow('not for screens')
  await expect(backgroundApiProxy.callBackground('servicePassword.no')).rejects.toThrow('not found')
  // The proxy has already made the set of this name, and a second one is refused.
  expect(() => backgroundApiProxy._createProxyService('servicePassword')).toThrow('name duplicated')
})

it('lets screens call a marked method whatever else decorates it', async () => {
  class Service {
    name = 'a'
    @toastIfError()
    @backgroundMethod()
    async tell() {
      return this.name
    }
    @bindThis()
    @backgroundMethod()
    say() {
      return this.name
    }
  }
  // Taken off the instance, `say` still finds its name through `bindThis`. `tell` has no such
  // binding, so only its mark is checked. In both, the outer decorator has to keep the mark that
  // the inner one set.
  const { tell, say } = new Service()
  expect([isBackgroundMethod(tell), isBackgroundMethod(say), say()]).toEqual([true, true, 'a'])
})

it('finds what a call addresses', () => {
  const entity = {}
  const backgroundApi = { simpleDb: { accountSelector: entity }, serviceSwap: {} }
  const find = (serviceName?: string) => getBackgroundServiceApi({ serviceName, backgroundApi })
  expect(find()).toBe(backgroundApi)
  expect(find('serviceSwap')).toBe(backgroundApi.serviceSwap)
  expect(find('simpleDb@accountSelector')).toBe(entity)
  expect(() => find('@a')).toThrow(new KelvraLocalError('service nameSpace not found: '))
  expect(() => find('other@a')).toThrow(new KelvraLocalError('service nameSpace not found: other'))
  expect(() => find('simpleDb@a')).toThrow(new KelvraLocalError('serviceApi not found: simpleDb@a'))
  expect(() => find('serviceNone')).toThrow(new KelvraLocalError('serviceApi not found: serviceNone'))
})

it('keeps questions to the user apart', async () => {
  const { servicePromise } = createTestBackground().backgroundApi
  const ask = () => {
    let id = 0
    // A promise runs its executor at once, so `id` is set before it is returned.
    const answer = new Promise((resolve, reject) => (id = servicePromise.createCallback({ resolve, reject })))
    return { id, answer }
  }
  const [first, second] = [ask(), ask()]
  servicePromise.rejectCallback({ id: first.id })
  // The first answer counts: this later one for the same id changes nothing, and the rejection
  // without an error arrives as `undefined`.
  servicePromise.resolveCallback({ id: first.id, data: 'too late' })
  await expect(first.answer).rejects.toBeUndefined()
  servicePromise.resolveCallback({ id: second.id, data: 'yes' })
  expect(await second.answer).toBe('yes')
})

it('lets services reach the servers', async () => {
  bindRequestHooks()
  const body = new TextEncoder().encode('{"code":0,"data":{"names":[]}}')
  // The server's envelope arrives as bytes; the caller gets only what lies under `data`.
  const reply = { url: '', status: 200, headers: {}, body }
  const send = vi.spyOn(platform.requests, 'send').mockResolvedValue(reply)
  const { serviceNameResolver } = createTestBackground().backgroundApi
  expect(await serviceNameResolver.resolveName({ networkId: 'evm--1', name: 'me.eth' })).toEqual({
    names: [],
  })
  const url = expect.stringMatching(
    /^https:.*\/wallet\/v1\/account\/resolve-name\?networkId=evm--1&name=me.eth$/,
  )
  expect(send).toHaveBeenCalledWith(expect.objectContaining({ url }))
})

it('waits until all data is there, and no longer than allowed', async () => {
  vi.useFakeTimers()
  const empty = [false, null, undefined, {}, []]
  // `pop` takes from the end: [], {}, undefined, null and false count as not loaded yet. The sixth
  // call gives '', which counts as loaded, as does the 0 of the other getter.
  const check = vi.fn(() => (empty.length > 0 ? empty.pop() : ''))
  const loaded = waitForDataLoaded({ data: [check, async () => 0], wait: 10 })
  // Six checks with 10 ms between them need five waits, so 50 ms are enough.
  await vi.advanceTimersByTimeAsync(50)
  await loaded
  expect(check).toHaveBeenCalledTimes(6)

  // The expectation is attached before the clock moves, or the rejection would come while nobody
  // handles it.
  const late = expect(waitForDataLoaded({ data: () => ({}), timeout: 1000 })).rejects.toThrow(
    new KelvraLocalError('waitForDataLoaded:  timeout'),
  )
  await vi.advanceTimersByTimeAsync(1200)
  await late
  // A getter that fails ends the wait with its own error; the clock needn't move for it.
  await expect(waitForDataLoaded({ data: () => Promise.reject(new Error('broken')) })).rejects.toThrow(
    'broken',
  )
})

it('gives up a call that takes too long', async () => {
  vi.useFakeTimers()
  const call = makeTimeoutPromise({
    asyncFunc: (ms: number) => new Promise((resolve) => setTimeout(() => resolve(ms), ms)),
    timeout: 100,
    timeoutRejectError: new Error('Retry Timeout'),
  })
  // One call ends 1 ms before the limit of 100 and the other would end 1 ms after it. `allSettled`
  // takes up the rejection while the clock is still being moved.
  const outcomes = Promise.allSettled([call(99), call(101)])
  await vi.advanceTimersByTimeAsync(200)
  expect(await outcomes).toMatchObject([{ value: 99 }, { reason: { message: 'Retry Timeout' } }])
})
