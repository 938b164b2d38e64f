import { buildFuse } from '@shared/helpers/buildFuse'
import type { BrowserVisit } from '../../dbs/simple/entities/SimpleDbEntityBrowserHistory'

/** Those whose title or address fits, best first, with where it does. */
export const findVisits = ({ visits, keyword }: { visits: BrowserVisit[]; keyword: string }) =>
  buildFuse(visits, { keys: ['title', 'url'] })
    .search(keyword)
    .map(({ item, matches }) => ({
      ...item,
      titleMatch: matches?.find(({ key }) => key === 'title'),
      urlMatch: matches?.find(({ key }) => key === 'url'),
    }))
