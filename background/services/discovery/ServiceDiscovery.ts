/*
 * Serves the browser's screens: the home page, bookmarks, visits, search, and the check of a site
 * before it is opened. Lists are read from the local database and pass through `arrange`, which
 * cuts them and adds icons. Answers from the server are remembered for a while, so repeated calls
 * share them until they age or `clearCache` drops them. Larger steps live in modules of their own,
 * and the search code is loaded when a search needs it.
 */
import { platform } from '@platform/index'
import { sha256 } from '@secret/index'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { mergeCustomDapps } from '@shared/constants/customDapps'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { DiscoveryHomePage } from '@shared/types/dappItem'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { BrowserBookmark } from '../../dbs/simple/entities/SimpleDbEntityBrowserBookmarks'
import { buildWebsiteIconUrl } from './buildWebsiteIconUrl'
import { clearBrowserRecords } from './clearBrowserRecords'
import { createSiteCheck } from './createSiteCheck'
import { setBrowserBookmarks } from './setBrowserBookmarks'

/**
 * Without `sliceCount` the whole list is kept, since `slice(0, undefined)` cuts nothing.
 */
type ListOptions = { generateIcon?: boolean; sliceCount?: number }
type SignedTypedData = {
  networkId: string
  accountId: string
  origin: string
  /** JSON text. */
  typedData: string
}

/** `logo` is nothing unless it is asked for, whatever is stored. */
const arrange = <Item extends { url: string }>(
  items: Item[],
  { generateIcon = false, sliceCount }: ListOptions,
) =>
  items
    .slice(0, sliceCount)
    .map((item) => ({ ...item, logo: generateIcon ? buildWebsiteIconUrl(item.url) : undefined }))

/** What the browser knows of sites. */
export class ServiceDiscovery extends ServiceBase {
  /**
   * One instance for the service's whole life: its remembered answers serve later checks, and
   * `clearCache` can reach them.
   */
  private readonly siteCheck = createSiteCheck(this.backgroundApi)

  /**
   * Shared by the home page and `searchDApp`, so a search within 30 seconds of loading the page
   * needs no second request.
   */
  private readonly askForHomePage = memoize(
    () => this.backgroundApi.callServer('fetchDiscoveryHomePage', {}),
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ seconds: 30 }) },
  )

  /**
   * The first argument serves just as the key under which a report is remembered. Text that isn't
   * JSON throws at the parse, before the address is looked up or the server called.
   */
  private readonly reportOnce = memoize(
    async (_key: string, { accountId, networkId, origin, typedData }: SignedTypedData) => {
      const data: unknown = JSON.parse(typedData)
      const { serviceAccount } = this.backgroundApi
      const accountAddress = await serviceAccount.getAccountAddressForApi({ accountId, networkId })
      const report = { accountAddress, networkId, data, origin }
      await this.backgroundApi.callServer('reportTypedData', report, { accountId })
    },
    { key: (key) => key, maxAge: getTimeDurationMs({ hour: 1 }), max: 100 },
  )

  setBrowserBookmarks = this.forScreens(setBrowserBookmarks)

  @backgroundMethod()
  async fetchDiscoveryHomePageData(): Promise<DiscoveryHomePage> {
    return this.askForHomePage()
  }

  /** Never rejects: a site of which nothing can be learnt is unknown. */
  @backgroundMethod()
  async checkUrlSecurity(query: { url: string; from: 'script' | 'app' }): Promise<HostSecurity> {
    return this.siteCheck.check(query)
  }

  /** The user was warned, and opens the site nevertheless. */
  @backgroundMethod()
  async addBrowserUrlToRiskWhiteList(url: string): Promise<void> {
    // The key is the exact address, and the check looks up the same string: trusting one page
    // doesn't cover another page of that site.
    await this.backgroundApi.simpleDb.browserRiskWhiteList.setRawData((trusted) => ({
      ...trusted,
      [url]: true,
    }))
  }

  @backgroundMethod()
  async getBookmarkData(options: ListOptions = {}) {
    return arrange(await this.getBrowserBookmarks(), options)
  }

  @backgroundMethod()
  async getBrowserBookmarks(): Promise<BrowserBookmark[]> {
    return (await this.backgroundApi.simpleDb.browserBookmarks.getRawData())?.data ?? []
  }

  @backgroundMethod()
  async getBrowserBookmarksWithFillingSortIndex(): Promise<BrowserBookmark[]> {
    // Must finish before the read below, or the list would come back without the new indexes.
    await this.backgroundApi.simpleDb.browserBookmarks.fillSortIndexes()
    return this.getBrowserBookmarks()
  }

  /** With a keyword those that fit it, best first, else the newest first. */
  @backgroundMethod()
  async getHistoryData({ keyword, ...options }: ListOptions & { keyword?: string } = {}) {
    const visits = await this.getVisits()
    if (!keyword) return arrange(visits, options)
    // Loaded on the first search. `sliceCount` cuts after the search, so it keeps the best matches
    // rather than searching the latest visits alone.
    const { findVisits } = await import('./findVisits')
    return arrange(findVisits({ visits, keyword }), options)
  }

  /** All up to the end of that page. */
  @backgroundMethod()
  async fetchHistoryData(page = 1, pageSize = 15) {
    // Page 2 of 15 gives the first 30 visits, not visits 16 to 30, so a caller replaces its list
    // instead of appending.
    return arrange(await this.getVisits(), { generateIcon: true, sliceCount: page * pageSize })
  }

  @backgroundMethod()
  async clearDiscoveryPageData(): Promise<void> {
    // Both run at once. If one fails the call rejects, but the other still goes on.
    await Promise.all([
      clearBrowserRecords(this.backgroundApi),
      this.backgroundApi.serviceDApp.disconnectAllWebsites(),
    ])
  }

  /** Tells the server what a site had signed, once an hour. Never rejects: the signature doesn't depend on it. */
  @backgroundMethod()
  async postSignTypedDataMessage(message: SignedTypedData): Promise<void> {
    const { networkId, accountId, origin, typedData } = message
    // All four parts count: the same data from another site or account is a report of its own. The
    // hash keeps the key short however long the data is.
    const text = [networkId, accountId, origin, typedData].join('__')
    const key = bytesHelpers.bytesToHex(await sha256(bytesHelpers.utf8ToBytes(text)))
    // The next time tries again.
    await this.reportOnce(key, message).catch(() => undefined)
  }

  @backgroundMethod()
  async buildWebsiteIconUrl(url: string): Promise<string> {
    return buildWebsiteIconUrl(url)
  }

  /** Among the sites that the server recommends, and those that come with the app. */
  @backgroundMethod()
  async searchDApp(text: string) {
    const { trending } = await this.askForHomePage()
    const { findDapps } = await import('./findDapps')
    return findDapps({ dapps: mergeCustomDapps(trending), text })
  }

  @backgroundMethod()
  async clearCache(): Promise<void> {
    // Drops remembered answers. Bookmarks, visits and the sites the user trusts stay in the
    // database.
    this.askForHomePage.clear()
    this.siteCheck.clear()
    await platform.siteData.clearAll()
  }

  /**
   * Gives visits in stored order, without sorting. "Newest first" therefore holds as long as
   * writers put new visits at the front.
   */
  private async getVisits() {
    return (await this.backgroundApi.simpleDb.browserHistory.getRawData())?.data ?? []
  }
}
