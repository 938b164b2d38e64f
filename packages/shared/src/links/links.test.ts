import { afterEach, beforeEach, describe, expect, it } from 'vitest'
import { ERootRoutes, ETabRoutes, pageSecrets } from '@shared/routes'
import { appSingletons } from '@shared/singletons/appSingletons'
import { EDAppOpenActionEnum } from './EDAppOpenActionEnum'
import { EValidateUrlEnum } from './EValidateUrlEnum'
import { getUrlValidationState } from './getUrlValidationState'
import { openPrivateUrlInApp, openUrlInApp, openUrlInDiscovery } from './openUrl'
import { getPendingDiscoveryUrl } from './pendingDiscoveryUrl'
import { buildIntercomUrl, getCustomerJWT } from './supportChat'
import { urlHelpers } from './urlHelpers'

describe('urlHelpers', () => {
  // The host, with its port, is the first element of the path list; user name and fragment are
  // left out, and `a//b` yields no empty element. `wc:` gives the same parts with and without
  // slashes.
  it.each([
    [
      'https://me@site.org:8080/a//b?x=1&y=a%20b#c',
      'https',
      ['site.org:8080', 'a', 'b'],
      { x: '1', y: 'a b' },
    ],
    [
      'kelvra-wallet://cross_device_transfer/?code=A1',
      'kelvra-wallet',
      ['cross_device_transfer'],
      { code: 'A1' },
    ],
    ['kelvra-wallet://wc?uri=wc%3Atopic%402', 'kelvra-wallet', ['wc'], { uri: 'wc:topic@2' }],
    ['wc:topic@2?symKey=k', 'wc', ['topic@2'], { symKey: 'k' }],
    ['wc://topic@2?symKey=k', 'wc', ['topic@2'], { symKey: 'k' }],
  ])('takes %s apart', (url, urlSchema, urlPathList, urlParamList) => {
    expect(urlHelpers.parseUrl(url)).toMatchObject({ url, urlSchema, urlPathList, urlParamList })
  })

  // A bare host gets https, the local machine http, and whatever isn't an address becomes a
  // search. `1.5` and `site:uniswap.org` only resemble a host and a scheme. The lone half of an
  // emoji turns into U+FFFD, written %EF%BF%BD, since encoding it as it is would throw.
  it.each([
    [' uniswap.org/swap ', 'https://uniswap.org/swap'],
    ['app.site.io:8443', 'https://app.site.io:8443'],
    ['127.0.0.1:3000/app', 'http://127.0.0.1:3000/app'],
    ['https://site.org/a', 'https://site.org/a'],
    ['wc:topic@2', 'wc:topic@2'],
    ['price of eth: today', 'https://www.google.com/search?q=price%20of%20eth%3A%20today'],
    ['1.5', 'https://www.google.com/search?q=1.5'],
    ['site:uniswap.org', 'https://www.google.com/search?q=site%3Auniswap.org'],
    ['fox \uD83D', 'https://www.google.com/search?q=fox%20%EF%BF%BD'],
    ['  ', ''],
  ])('opens %j as %j', (typed, url) => {
    expect(urlHelpers.validateUrl(typed)).toBe(url)
  })

  it('denies the sites that are known for phishing, whatever their page', () => {
    // The list names page `/a` while `/b` is asked for, so the match must go by site. Entries may
    // also be bare host names.
    const check = (url: string) => urlHelpers.parseDappRedirect(url, ['https://evil.org/a', 'bad.org']).action
    expect(['https://evil.org/b', 'https://bad.org', 'https://good.org', 'about:blank'].map(check)).toEqual([
      EDAppOpenActionEnum.DENY,
      EDAppOpenActionEnum.DENY,
      EDAppOpenActionEnum.ALLOW,
      EDAppOpenActionEnum.ALLOW,
    ])
  })
})

it.each([
  ['https://site.org', EValidateUrlEnum.Valid],
  ['site', EValidateUrlEnum.InvalidUrl],
  ['http://site.org', EValidateUrlEnum.NotSupportProtocol],
  ['http://127.0.0.1:8421/app', EValidateUrlEnum.Valid],
  ['javascript:alert(1)', EValidateUrlEnum.NotSupportProtocol],
  ['wc:topic@2', EValidateUrlEnum.ValidDeeplink],
  // The first letter is Cyrillic.
  ['https://аpple.com', EValidateUrlEnum.InvalidPunycode],
])('finds %s %s', (url, state) => {
  expect(getUrlValidationState(url)).toBe(state)
})

describe('opening links', () => {
  const forgetNavigation = () => {
    // Deleting the reference puts the app back into the state before there is a screen, which the
    // first test below relies on.
    delete appSingletons.$navigationRef
  }
  // Other tests leave theirs.
  beforeEach(forgetNavigation)
  afterEach(forgetNavigation)

  function followNavigation() {
    const visits: { route: string; params?: object }[] = []
    // Only `navigate` records anything.
    appSingletons.$navigationRef = {
      current: {
        navigate: (route, params) => void visits.push({ route, params }),
        canGoBack: () => false,
        dispatch: () => undefined,
      },
    }
    return visits
  }

  it('hands the last pending address to the browser once, also before there is a screen', () => {
    openUrlInDiscovery({ url: 'https://one.org' })
    const visits = followNavigation()
    openUrlInDiscovery({ url: 'https://two.org', title: 'Two' })
    // The first call had nothing to navigate with, so just the second one shows up as a visit.
    expect(visits).toEqual([{ route: ERootRoutes.Main, params: { screen: ETabRoutes.Discovery } }])
    // One pending address is kept: the second replaced the first, and reading it empties the
    // place.
    expect(getPendingDiscoveryUrl()).toEqual({ url: 'https://two.org', title: 'Two' })
    expect(getPendingDiscoveryUrl()).toBeNull()
  })

  it("opens web pages over the app, and keeps a private address out of the route's parameters", () => {
    const visits = followNavigation()
    openUrlInApp(' https://site.org ', 'Site')
    openUrlInApp('javascript:alert(1)')
    openPrivateUrlInApp(buildIntercomUrl('https://help.org', { token: 'member-token' }), 'Support')
    const page = { route: 'modal', params: { screen: 'WebViewModal' } }
    // Three calls but two visits: the `javascript:` address must not open a page.
    expect(visits).toMatchObject([page, page])
    const [open, hidden] = visits.map((visit) => JSON.stringify(visit))
    expect(open).toContain('"https://site.org"')
    expect(hidden).not.toContain('member-token')
    // The route carries a handle in place of the address; the address itself is read from
    // `pageSecrets` with it.
    const handle = /"privateUrl":"(secret:\w+)"/.exec(hidden ?? '')?.[1]
    expect(pageSecrets.read(`secret:${handle?.slice('secret:'.length)}`)).toContain('member-token')
  })
})

it('adds what is known of the user to the support chat, and opens it without when that fails', async () => {
  const all = { token: 'a&b', instanceId: 'i d', requestId: 'r' }
  // Values are encoded, or the `&` in `a&b` would start another parameter.
  expect(buildIntercomUrl('https://h.org', all)).toBe(
    'https://h.org?intercom_user_jwt=a%26b&instanceId=i%20d&requestId=r',
  )
  // An address that already has a query is continued with `&` instead of a second `?`.
  expect(buildIntercomUrl('https://h.org?a=1', { token: '', requestId: 'r' })).toBe(
    'https://h.org?a=1&requestId=r',
  )
  // The user counts as logged in, so the token is asked for and the request's rejection must end
  // as undefined.
  const apiGetCustomerJWT = () => Promise.reject(new Error('offline'))
  const serviceVudad = { isLoggedIn: async () => true, apiGetCustomerJWT }
  expect(await getCustomerJWT({ serviceVudad })).toBeUndefined()
})
