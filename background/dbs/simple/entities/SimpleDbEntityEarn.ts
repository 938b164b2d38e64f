import type { EAvailableAssetsTypeEnum } from '@shared/enums/earn'
import type { EarnAvailableAsset, EarnBanner, EarnOverview, EarnRecommendedToken } from '@shared/types/earn'
import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** What an account earns in all, as the earn home shows it. */
export type EarnAccountTotals = Pick<EarnOverview, 'totalFiatValue' | 'earnings24h'> & {
  hasClaimableAssets?: boolean
  /** Some network didn't answer. */
  isIncomplete?: boolean
  /** The code of that of the sums. */
  currency?: string
}

/** What the earn pages showed last. Earlier versions stored less of it. */
export type EarnData = {
  availableAssetsByType: Partial<Record<EAvailableAssetsTypeEnum, EarnAvailableAsset[]>>
  /** By account and network. */
  earnAccount: Record<string, EarnAccountTotals>
  recommendedTokens?: EarnRecommendedToken[]
  banners?: EarnBanner[]
  refreshTrigger?: number
}

export class SimpleDbEntityEarn extends SimpleDbEntityBase<EarnData> {
  readonly entityName = simpleDbEntityNames.earn

  @backgroundMethod()
  async getEarnData(): Promise<EarnData> {
    return (await this.getRawData()) ?? { availableAssetsByType: {}, earnAccount: {} }
  }

  /** Parts that aren't given stay as they are. */
  @backgroundMethod()
  async updateEarnData(changes: Partial<EarnData>): Promise<void> {
    await this.setRawData((data = { availableAssetsByType: {}, earnAccount: {} }) => ({
      ...data,
      ...changes,
    }))
  }

  @backgroundMethod()
  async resetEarnData(): Promise<void> {
    await this.setRawData({ availableAssetsByType: {}, earnAccount: {} })
  }
}
