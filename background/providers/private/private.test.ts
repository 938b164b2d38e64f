/*
 * Checks the wallet's private channel: who may call what, what a greeted page is told and when,
 * and how calls reach the hidden page. Most tests send requests through handleProviderMethods, so
 * that admission and the lookup of methods run as they do for a real page. The last one calls the
 * provider directly and joins two bridges to play the hidden page. Time is faked throughout and
 * moves only when a test moves it.
 */
import { JsBridgeSimple } from '@bridge/JsBridgeSimple'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { isProviderApiPrivateAllowedMethod, isProviderApiPrivateAllowedOrigin } from './privateWhiteLists'

const origin = 'https://swap.example'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

function setUp() {
  const { backgroundApi } = createTestBackground()
  const ask = async (
    method: string,
    from: { origin?: string; internal?: boolean } = {},
    params?: unknown,
  ) => {
    // `from` comes after the default origin and so can replace it, even with an empty one.
    const request = { scope: '$private', origin, ...from, data: { method, params } }
    return (await backgroundApi.handleProviderMethods(request)).result
  }
  return { backgroundApi, ask }
}

// Our own pages need https and either the exact host or a subdomain of it. "notkelvra" shows that
// the dot before the name counts, and the last row that a name in the path doesn't.
it.each([
  ['', false],
  ['null', false],
  ['file://', false],
  ['https://kelvra.example', true],
  ['https://app.kelvra.example', true],
  ['http://app.kelvra.example', false],
  ['https://app.kelvra.example.org', false],
  ['https://notkelvra.example', false],
  ['https://swap.example/.kelvra.example', false],
])('knows whether a page of "%s" is our own: %s', (from, expected) => {
  expect(isProviderApiPrivateAllowedOrigin(from)).toBe(expected)
})

it('keeps sites from everything that is not theirs', async () => {
  const { ask } = setUp()
  // "constructor" and "admit" do exist on the provider object, so finding a member by its name
  // must not be enough to call it.
  const inner = ['callWebEmbedApiProxy', 'notifyDappSiteOfNetworkChange', 'constructor', 'admit', '']
  const ofUser = ['wallet_addBrowserUrlToRiskWhiteList', 'wallet_lastFocusUrl', 'wallet_scanQrcode']
  for (const method of [...inner, ...ofUser]) {
    expect(isProviderApiPrivateAllowedMethod(method)).toBe(false)
    // Two barriers, told apart by their codes: 4100 comes from admit. Callers that it lets through
    // fail later with -32004, as the name is no dapp method.
    await expect(ask(method)).rejects.toMatchObject({ code: 4100 })
    // The wallet's own pages may ask, but not for what is no dapp method.
    await expect(ask(method, { internal: true })).rejects.toMatchObject({ code: -32004 })
    await expect(ask(method, { origin: 'https://app.kelvra.example' })).rejects.toMatchObject({
      code: -32004,
    })
  }
})

it('greets a page, which hears its accounts and its chain soon after, and of no other site', async () => {
  const { backgroundApi, ask } = setUp()
  const { serviceDApp, simpleDb } = backgroundApi
  const accounts = vi.spyOn(serviceDApp, 'notifyDAppAccountsChanged')
  const chain = vi.spyOn(serviceDApp, 'notifyDAppChainChanged')
  for (const site of [origin, 'https://bank.example'])
    await simpleDb.defaultWalletSettings.addExcludeDapp(site)

  // The clock stands still, so a greeting dated 30 ms back gives a delay of exactly 30.
  const time = Date.now() - 30
  expect(await ask('wallet_getConnectWalletInfo', {}, [{ time }])).toMatchObject({
    pong: true,
    delay: 30,
    walletInfo: { platform: 'app', isDefaultWallet: true, excludedDappList: [origin] },
  })
  // Without a greeting its time counts as 0, and the delay is the whole clock.
  expect(await ask('wallet_getConnectWalletInfo')).toMatchObject({ delay: Date.now() })
  // The page starts listening only after it has its answer, so a notice sent by now would be lost.
  expect(accounts).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  // Two greetings came from the same site, yet it hears of its accounts once and of its chain
  // once.
  expect([accounts.mock.calls, chain.mock.calls]).toEqual([[[origin]], [[origin]]])
})

it('tells a page what is known of its site, in words for the user', async () => {
  const { backgroundApi, ask } = setUp()
  // The server knows nothing of the host, which must come out as Unknown and not as an error.
  answerServerCalls(backgroundApi, { checkHost: () => null })
  expect(await ask('wallet_detectRiskLevel')).toMatchObject({
    securityInfo: { host: origin, level: EHostSecurityLevel.Unknown },
    i18n: { title: 'Dangerous site', unknown: 'Unknown' },
  })
  await expect(ask('wallet_detectRiskLevel', { origin: '' })).rejects.toThrow('Invalid request')
})

it('calls the hidden page once that is ready, and no other page in its place', async () => {
  const { backgroundApi } = setUp()
  const { $private: provider } = await backgroundApi.loadProviders()
  const call = { module: 'chain', method: 'sign', params: [1] }
  const wallet = new JsBridgeSimple()
  // This page sends back what it receives, so the answer shows exactly what reached it.
  const page = new JsBridgeSimple({ receiveHandler: ({ data }) => data })
  wallet.setRemote(page)
  page.setRemote(wallet)

  // The expectation is attached before time moves, or the rejection would come with nobody
  // handling it.
  const late = expect(provider.callWebEmbedApiProxy(call)).rejects.toThrow(/^waitForDataLoaded: .* timeout$/)
  await vi.advanceTimersByTimeAsync(180_000)
  await late

  const answer = provider.callWebEmbedApiProxy(call)
  // Five seconds pass with nothing ready, so the call must still be waiting when the bridge
  // appears.
  await vi.advanceTimersByTimeAsync(5000)
  backgroundApi.webEmbedBridge = wallet
  // The origin "null" is accepted for the hidden page, though the table above refuses it to a page
  // that calls the wallet.
  wallet.remoteInfo.origin = 'null'
  provider.isWebEmbedApiReady = true
  await vi.advanceTimersByTimeAsync(1000)
  expect(await answer).toEqual(call)

  // The bridge is still there and ready, so the origin alone makes this call fail.
  wallet.remoteInfo.origin = origin
  await expect(provider.callWebEmbedApiProxy(call)).rejects.toThrow(`not allowed origin: ${origin}`)
})
