/*
 * Stores the recent searches and gives an empty list while nothing is stored, so that callers need
 * no check for a missing record.
 */
import type { RecentSearches } from '@shared/types/universalSearch'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export class SimpleDbEntityUniversalSearch extends SimpleDbEntityBase<RecentSearches> {
  readonly entityName = simpleDbEntityNames.universalSearch

  @backgroundMethod()
  async getData(): Promise<RecentSearches> {
    return (await this.getRawData()) ?? { recentSearch: [] }
  }
}
