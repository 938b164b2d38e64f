import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { buildSearchItem } from '@kit/utils/browser/searchItems'
import { buildFuse } from '@shared/helpers/buildFuse'

/** The lists themselves are a press away. */
const shownSites = 5

const { serviceDiscovery } = backgroundApiProxy

async function findBookmarks(keyword: string) {
  const bookmarks = await serviceDiscovery.getBookmarkData({ generateIcon: true })
  const found = keyword
    ? buildFuse(bookmarks, { keys: ['title', 'url'] })
        .search(keyword)
        .map(({ item }) => item)
    : bookmarks
  return found.slice(0, shownSites)
}

/** No site's name has more. Who types a recovery phrase by mistake gets no word further than this. */
const mostWords = 4

const findDapps = async (keyword: string) =>
  keyword && keyword.split(/\s+/).length <= mostWords ? serviceDiscovery.searchDApp(keyword) : []

/** What can't be found out, such as without a connection, is left out. */
const orNothing = <Item>(items: Promise<Item[]>): Promise<Item[]> => items.catch(() => [])

/** What fits the typed text; without one the user's own sites. */
export function useSearchResults(text: string) {
  const { result } = usePromiseResult(async () => {
    const [dapps, bookmarkData, historyData] = await Promise.all([
      orNothing(findDapps(text)),
      orNothing(findBookmarks(text)),
      orNothing(
        serviceDiscovery.getHistoryData({ keyword: text, generateIcon: true, sliceCount: shownSites }),
      ),
    ])
    const exact = dapps.filter(({ isExactUrl }) => isExactUrl)
    const others = dapps.filter(({ isExactUrl }) => !isExactUrl)
    const searchList = text ? [...exact, buildSearchItem(text), ...others] : []
    return { text, searchList, bookmarkData, historyData }
  }, [text])
  return result
}
