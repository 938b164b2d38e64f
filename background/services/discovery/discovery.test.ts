/*
 * Runs the discovery service against a test background, with server calls answered by stubs and
 * the simple database used for real. Each test makes its own background, so stored records and
 * remembered answers don't carry over. Most go through the service's public methods, which covers
 * the helper modules behind them as well: the site check, embedded logos, both searches, bookmarks
 * and clearing.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { imageUtils } from '@shared/images/imageUtils'
import type { HostSecurity, HostSecurityAnswer } from '@shared/types/hostSecurity'

const site = 'https://bad.example'
/**
 * Has to match the app's own text for a failed check, word for word.
 */
const timedOut = 'Risk detection took too long. Go on only if you trust this site.'
const { High, Unknown } = EHostSecurityLevel

/**
 * The two logos differ on purpose: the picture stub fails for the address ending in `broken` and
 * succeeds for the other.
 */
const describeSite = (level: EHostSecurityLevel): HostSecurity => ({
  host: 'bad.example',
  level,
  attackTypes: [],
  phishingSite: true,
  alert: 'Thieves',
  projectName: 'Bad',
  checkSources: [],
  createdAt: '',
  dapp: {
    name: 'Bad',
    logo: 'https://a.example/broken',
    description: { text: '' },
    tags: [],
    origins: [{ name: 'List', logo: 'https://a.example/logo' }],
  },
})

// Also runs after a failed test, so fake timers and spies can't leak into the next one.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('asks of a site once for all, anew after a failure, and never once the user trusts it', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceDiscovery } = backgroundApi
  // The type allows null because the server may know nothing of a site, a case tested below.
  const checkHost = vi.fn(async (): Promise<HostSecurityAnswer | null> => describeSite(High))
  const calls = answerServerCalls(backgroundApi, { checkHost })
  const check = async (url = site) => {
    const { level, alert } = await serviceDiscovery.checkUrlSecurity({ url, from: 'app' })
    return [level, alert]
  }
  // This text can't be parsed as an address, so the answer is unknown, without an alert and
  // without a request.
  expect(await check('no address')).toEqual([Unknown, ''])
  expect(checkHost).not.toHaveBeenCalled()

  // Fails once. The failure gives the timeout alert but isn't remembered, so the next check asks
  // again.
  checkHost.mockRejectedValueOnce(new Error('timeout'))
  expect(await check()).toEqual([Unknown, timedOut])
  // Two checks at the same time share one request. With the failed one before, that makes the two
  // calls expected below, not three.
  expect(await Promise.all([check(), check()])).toEqual(Array(2).fill([High, 'Thieves']))
  expect(calls.mock.calls).toEqual(
    Array(2).fill(['checkHost', { url: site, from: 'app' }, { timeout: 5000 }]),
  )
  // New addresses from here on, because the answer for `site` is already remembered. Null leaves
  // the defaults: unknown, no alert.
  checkHost.mockResolvedValueOnce(null)
  expect(await check('https://new.example')).toEqual([Unknown, ''])
  // An answer with just a level: the missing alert is filled in as empty text.
  checkHost.mockResolvedValueOnce({ level: High })
  expect(await check('https://unlisted.example')).toEqual([High, ''])

  // The remembered answer still says High, yet trust comes first. Clearing the browser's history
  // through the settings then takes the trust away, and the warning is back.
  await serviceDiscovery.addBrowserUrlToRiskWhiteList(site)
  expect(await check()).toEqual([Unknown, ''])
  await backgroundApi.serviceSetting.clearCacheOnApp({ browserHistory: true })
  expect(await check()).toEqual([High, 'Thieves'])
})

it('hands pictures to the script in a site, as far as there are any', async () => {
  const { backgroundApi } = createTestBackground()
  answerServerCalls(backgroundApi, { checkHost: () => describeSite(High) })
  // Stands in for the download, so no network is needed.
  vi.spyOn(imageUtils, 'getBase64ImageFromUrl').mockImplementation(async (url) => {
    if (url.endsWith('broken')) throw new Error('404')
    return 'data:image/png;base64,AA=='
  })
  // `script` is what selects embedding. The logo that fails keeps its address, and the failure
  // doesn't spoil the other one.
  const { dapp } = await backgroundApi.serviceDiscovery.checkUrlSecurity({ url: site, from: 'script' })
  expect([dapp.logo, dapp.origins]).toEqual([
    'https://a.example/broken',
    [{ name: 'List', logo: 'data:image/png;base64,AA==' }],
  ])
})

it('keeps bookmarks in their order, with the titles they had, and tells the lists', async () => {
  // Just these two timers are faked; the clock and the rest of the async machinery run as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { serviceDiscovery, simpleDb } = createTestBackground().backgroundApi
  const refresh = vi.fn()
  appEventBus.on(EAppEventBusNames.RefreshBookmarkList, refresh)
  // From before there was an order.
  await simpleDb.browserBookmarks.setRawData({ data: [{ url: 'https://a.example/x', title: 'A' }] })
  // The record was stored without an index. The saves below spread `a`, so the index given here
  // goes along and the bookmark keeps its place.
  const [a] = await serviceDiscovery.getBrowserBookmarksWithFillingSortIndex()
  expect(a?.sortIndex).toBeTypeOf('number')

  const save = (bookmark: { url: string; title: string; sortIndex?: number }) =>
    serviceDiscovery.setBrowserBookmarks({ bookmarks: [bookmark] })
  await save({ url: 'https://b.example', title: 'B' })
  // Saves the same title again, which must leave no trace in the change history; the next save,
  // with a new title, must.
  await save({ ...a, url: 'https://a.example/x', title: 'A' })
  await save({ ...a, url: 'https://a.example/x', title: 'A2' })
  // The event is delayed, not sent during the save. After 200 ms there are three, one for each
  // save.
  expect(refresh).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(200)
  expect(refresh).toHaveBeenCalledTimes(3)
  appEventBus.off(EAppEventBusNames.RefreshBookmarkList, refresh)

  // A2 was saved last but still stands before B: the index decides, not the time of saving.
  expect(await serviceDiscovery.getBookmarkData({ generateIcon: true })).toMatchObject([
    { title: 'A2', logo: 'https://a.example/favicon.ico' },
    { title: 'B', logo: 'https://b.example/favicon.ico' },
  ])
  const changes = await simpleDb.changeHistory.getChangeHistory({
    entityType: EChangeHistoryEntityType.BrowserBookmark,
    contentType: EChangeHistoryContentType.Name,
    entityId: 'https://a.example/x',
  })
  // The lengths must match too, so this also proves that the save with an unchanged title added no
  // entry.
  expect(changes).toMatchObject([{ oldValue: 'A', value: 'A2' }])

  // The address is enough to find the bookmark to remove; the title here is empty. B then moves up
  // to first place.
  await serviceDiscovery.setBrowserBookmarks({
    bookmarks: [{ url: 'https://a.example/x', title: '' }],
    isRemove: true,
  })
  expect(await serviceDiscovery.getBookmarkData({ sliceCount: 1 })).toMatchObject([{ title: 'B' }])
})

it('finds visits by title and address, and lists them from the first page on', async () => {
  const { serviceDiscovery, simpleDb } = createTestBackground().backgroundApi
  // With nothing stored yet, the list is empty rather than undefined.
  expect(await serviceDiscovery.fetchHistoryData()).toEqual([])
  // Visit 7 fits "swap" by its address alone and visit 9 by its title alone, so each way of
  // matching is tested apart.
  const data = Array.from({ length: 40 }, (_, i) => ({
    id: `${i}`,
    url: `https://${i === 7 ? 'swap' : 'other'}.example/${i}`,
    title: i === 9 ? 'Swap' : 'Page',
    createdAt: 0,
  }))
  await simpleDb.browserHistory.setRawData({ data })
  expect(await serviceDiscovery.fetchHistoryData()).toHaveLength(15)
  const twoPages = await serviceDiscovery.fetchHistoryData(2, 15)
  // The second page brings the first with it: 2 × 15 gives visits 0 to 29, in stored order.
  expect(twoPages.map(({ id }) => id)).toEqual(data.slice(0, 30).map(({ id }) => id))

  const found = await serviceDiscovery.getHistoryData({ keyword: 'swap', sliceCount: 2 })
  // Sorted before comparing, because the rank between the two isn't what is tested here.
  expect(found.map(({ id }) => id).toSorted()).toEqual(['7', '9'])
  const byTitle = found.find(({ id }) => id === '9')
  // Both ends count: 0 to 3 are the four letters of "Swap". The address of visit 9 has no match,
  // hence undefined.
  expect(byTitle).toMatchObject({ titleMatch: { indices: [[0, 3]] }, urlMatch: undefined })
})

it('finds recommended sites, and knows one by its address', async () => {
  const { backgroundApi } = createTestBackground()
  const item = { dappId: '', logo: '', description: '', networkIds: [], tags: [] }
  const trending = [
    { ...item, name: 'Swap', url: 'https://swap.example/app' },
    { ...item, name: 'Lend', url: 'https://lend.example' },
  ]
  answerServerCalls(backgroundApi, { fetchDiscoveryHomePage: () => ({ banners: [], trending }) })
  // Keeps the name and the exact mark, the two things these cases compare.
  const search = async (text: string) =>
    (await backgroundApi.serviceDiscovery.searchDApp(text)).map(({ name, isExactUrl }) => [name, isExactUrl])
  // A bare word is no address, so the site is found by its text and carries no mark. The full
  // comparison also shows that no site built into the app fits.
  expect(await search('swap')).toEqual([['Swap', undefined]])
  // The host decides; path and query don't matter. Just the first result is compared, as matches
  // by text may follow it.
  expect((await search('lend.example/borrow?from=a-friend'))[0]).toEqual(['Lend', true])
  // Trimmed to nothing, which finds nothing instead of everything.
  expect(await search(' ')).toEqual([])
})

it('reports what a site had signed once, and again only after a failure', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, serviceDiscovery } = backgroundApi
  // Spares the test from having to create a real account.
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xaa')
  const reportTypedData = vi.fn(async () => ({}))
  answerServerCalls(backgroundApi, { reportTypedData })
  const report = (typedData: string) =>
    serviceDiscovery.postSignTypedDataMessage({
      networkId: 'evm--1',
      accountId: 'hd-1--a',
      origin: site,
      typedData,
    })
  // Broken JSON never reaches the server, and the call still resolves.
  await report('{')
  expect(reportTypedData).not.toHaveBeenCalled()
  // Of the three equal reports the first fails, the second is sent again, and the third finds the
  // second remembered: two calls in all.
  reportTypedData.mockRejectedValueOnce(new Error('offline'))
  for (let i = 0; i < 3; i++) await report('{"a":1}')
  expect(reportTypedData).toHaveBeenCalledTimes(2)
  expect(reportTypedData).toHaveBeenCalledWith({
    accountAddress: '0xaa',
    networkId: 'evm--1',
    data: { a: 1 },
    origin: site,
  })
  // Different data makes a different key, so it is sent although the hour isn't over.
  await report('{"a":2}')
  expect(reportTypedData).toHaveBeenCalledTimes(3)
})

it('clears what the browser kept, connections through their own service', async () => {
  const { serviceDApp, serviceDiscovery, simpleDb } = createTestBackground().backgroundApi
  // Just watched: the real method still runs.
  const disconnect = vi.spyOn(serviceDApp, 'disconnectAllWebsites')
  const { browserTabs, browserBookmarks, browserHistory, browserRiskWhiteList, universalSearch } = simpleDb
  // Written first, if only with empty lists, so that undefined at the end proves the stores were
  // cleared and not simply never used.
  await browserTabs.setRawData({ tabs: [] })
  await browserBookmarks.setRawData({ data: [] })
  await browserHistory.setRawData({ data: [] })
  await serviceDiscovery.addBrowserUrlToRiskWhiteList(site)
  // One search of each type: the site has to go and the address has to stay.
  const searches = [EUniversalSearchType.Dapp, EUniversalSearchType.Address].map((type) => ({
    id: type,
    text: type,
    type,
    timestamp: 1,
    extra: {},
  }))
  await universalSearch.setRawData({ recentSearch: searches })
  await serviceDiscovery.clearDiscoveryPageData()
  expect((await universalSearch.getData()).recentSearch).toEqual([searches[1]])
  const entities = [browserTabs, browserBookmarks, browserHistory, browserRiskWhiteList]
  // Cleared means undefined, not an empty list.
  expect(await Promise.all(entities.map((entity) => entity.getRawData()))).toEqual(Array(4).fill(undefined))
  expect(disconnect).toHaveBeenCalled()
})
