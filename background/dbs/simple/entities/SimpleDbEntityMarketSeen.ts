import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { MarketBasicConfig, MarketTokenDetail, MarketTokenList } from '@shared/types/marketToken'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Figures with what was asked for: they mean nothing beside another currency or network. */
type Seen<Figures> = { question: string; figures: Figures }

export type MarketSeen = {
  config?: MarketBasicConfig
  tokens?: Seen<MarketTokenList>
  /** By their keys in the watch list. Null stands for one that the market doesn't know. */
  watched?: Seen<Record<string, MarketTokenDetail | null>>
}

/** What the market showed last. The next start shows it until there is an answer. */
export class SimpleDbEntityMarketSeen extends SimpleDbEntityBase<MarketSeen & { version: string }> {
  readonly entityName = simpleDbEntityNames.marketSeen
  override readonly enableCache = true

  /** Another version of the app may read other fields. */
  @backgroundMethod()
  async getSeen(): Promise<MarketSeen> {
    const stored = await this.getRawData()
    return stored?.version === platformEnv.version ? stored : {}
  }

  @backgroundMethod()
  async keepSeen(changes: MarketSeen): Promise<void> {
    const { version } = platformEnv
    await this.setRawData((stored) => ({
      ...(stored?.version === version && stored),
      ...changes,
      version,
    }))
  }
}
