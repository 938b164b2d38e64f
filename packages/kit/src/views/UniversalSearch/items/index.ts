export { UniversalSearchAccountAssetItem } from './UniversalSearchAccountAssetItem'
export { UniversalSearchAddressItem } from './UniversalSearchAddressItem'
export { UniversalSearchDappItem } from './UniversalSearchDappItem'
export { UniversalSearchMarketTokenItem } from './UniversalSearchMarketTokenItem'
export {
  ContractAddress,
  MarketTokenLiquidity,
  UniversalSearchV2MarketTokenItem,
} from './UniversalSearchV2MarketTokenItem'
