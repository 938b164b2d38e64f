import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Newest first. */
type RecentSearches = { recentSearch: ({ text: string } & Record<string, unknown>)[] }

export class SimpleDbEntityUniversalSearch extends SimpleDbEntityBase<RecentSearches> {
  readonly entityName = simpleDbEntityNames.universalSearch

  @backgroundMethod()
  async getData(): Promise<RecentSearches> {
    return (await this.getRawData()) ?? { recentSearch: [] }
  }
}
