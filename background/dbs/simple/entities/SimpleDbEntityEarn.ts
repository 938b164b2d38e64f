import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** What the earn pages showed last. */
export type EarnData = {
  availableAssetsByType: Record<string, unknown>
  earnAccount: Record<string, unknown>
  recommendedTokens?: unknown[]
  banners?: unknown[]
  refreshTrigger?: number
}

export class SimpleDbEntityEarn extends SimpleDbEntityBase<EarnData> {
  readonly entityName = simpleDbEntityNames.earn

  @backgroundMethod()
  async getEarnData(): Promise<EarnData> {
    return (await this.getRawData()) ?? { availableAssetsByType: {}, earnAccount: {} }
  }

  @backgroundMethod()
  async resetEarnData(): Promise<void> {
    await this.setRawData({ availableAssetsByType: {}, earnAccount: {} })
  }
}
