import type { EarnProductParams } from '@shared/routes'
import type { EarnAirdrop, EarnInvestmentAsset, EarnInvestmentDetail } from '@shared/types/earn'

/** Where a row belongs: what is done about it needs the product and its account. */
export type EarnPositionMetadata = Pick<EarnInvestmentDetail, 'protocol' | 'network'> & {
  position: EarnProductParams
}

export type EarnPortfolioAsset = EarnInvestmentAsset & { metadata: EarnPositionMetadata }
export type EarnAirdropAsset = EarnAirdrop & { metadata: EarnPositionMetadata }

/** What an account has in one product, or what is given to it there. */
export type EarnPortfolioInvestment = Omit<EarnInvestmentDetail, 'assets'> & {
  key: string
  assets: EarnPortfolioAsset[]
  airdropAssets: EarnAirdropAsset[]
}
