import type { AggregateTokenConfigMap, AllAggregateTokenMap } from '@shared/types/aggregateToken'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type AggregateTokens = {
  aggregateTokenConfigMap?: AggregateTokenConfigMap
  allAggregateTokenMap?: AllAggregateTokenMap
  /** By indexed account or account, and by the aggregate token's key. */
  tokenDetails?: Record<string, Record<string, { lastActiveTabName?: string }>>
}

/** An indexed account's, or a single account's. */
type TokenPage = { ownerId: string; tokenKey: string }

/** Which tokens of several networks are one asset, as the server says. */
export class SimpleDbEntityAggregateToken extends SimpleDbEntityBase<AggregateTokens> {
  readonly entityName = simpleDbEntityNames.aggregateToken

  /** The tab that was open when the token's page was last left. */
  async getLastActiveTabName({ ownerId, tokenKey }: TokenPage): Promise<string | undefined> {
    return (await this.getRawData())?.tokenDetails?.[ownerId]?.[tokenKey]?.lastActiveTabName
  }

  async setLastActiveTabName({ ownerId, tokenKey, tabName }: TokenPage & { tabName: string }): Promise<void> {
    await this.setRawData((current) => {
      const known = current?.tokenDetails
      const own = { ...known?.[ownerId], [tokenKey]: { lastActiveTabName: tabName } }
      return { ...current, tokenDetails: { ...known, [ownerId]: own } }
    })
  }
}
