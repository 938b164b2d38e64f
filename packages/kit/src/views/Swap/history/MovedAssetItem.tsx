import { AssetItem } from '@kit/components/TxAction/transfer/AssetItem'
import type { MovedAsset } from './listMovedAssets'

/** How much of a token a swap or an order brings or costs. */
export const MovedAssetItem = ({ token, ...moved }: MovedAsset & { hasFailed?: boolean }) => (
  <AssetItem
    {...moved}
    hideValue
    showNetworkIcon
    isShort
    asset={{
      symbol: token.symbol,
      address: token.contractAddress,
      isNative: token.isNative,
      networkId: token.networkId,
      icon: token.logoURI,
      price: token.price,
    }}
  />
)
