import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { ETranslations } from '@shared/locale/ETranslations'

/** In the order in which they are shown. */
export const kindTitles = {
  [EUniversalSearchType.Address]: ETranslations.global_accounts,
  [EUniversalSearchType.V2MarketToken]: ETranslations.market_search_tokens,
  [EUniversalSearchType.MarketToken]: ETranslations.market_search_tokens,
  [EUniversalSearchType.AccountAssets]: ETranslations.market_search_own_assets,
  [EUniversalSearchType.Dapp]: ETranslations.explore_sites,
} as const satisfies Record<EUniversalSearchType, ETranslations>
