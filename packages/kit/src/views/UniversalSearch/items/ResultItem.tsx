/*
 * Turns one search result into the row made for its kind. Switching on `type` also narrows
 * `payload`, so that a row gets just the data it can draw and needs to know nothing of the other
 * kinds. Presses take the way back: a row calls a plain `onPress`, which hands the whole item to
 * `onOpen`.
 */
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { UniversalSearchItem } from '@shared/types/universalSearch'
import { UniversalSearchAccountAssetItem } from './UniversalSearchAccountAssetItem'
import { UniversalSearchAddressItem } from './UniversalSearchAddressItem'
import { UniversalSearchDappItem } from './UniversalSearchDappItem'
import { UniversalSearchMarketTokenItem } from './UniversalSearchMarketTokenItem'
import { UniversalSearchV2MarketTokenItem } from './UniversalSearchV2MarketTokenItem'

type ResultItemProps = { item: UniversalSearchItem; onOpen: (item: UniversalSearchItem) => unknown }

export function ResultItem({ item, onOpen }: ResultItemProps) {
  // `void` drops what `onOpen` returns, a promise included, so nothing here waits for the opening
  // to end.
  const onPress = () => void onOpen(item)
  switch (item.type) {
    case EUniversalSearchType.Address:
      return <UniversalSearchAddressItem found={item.payload} onPress={onPress} />
    case EUniversalSearchType.V2MarketToken:
      return <UniversalSearchV2MarketTokenItem token={item.payload} onPress={onPress} />
    case EUniversalSearchType.MarketToken:
      return <UniversalSearchMarketTokenItem coin={item.payload} onPress={onPress} />
    // This payload is split in two, the token and its amount, which go to the row as separate
    // props.
    case EUniversalSearchType.AccountAssets:
      return (
        <UniversalSearchAccountAssetItem
          token={item.payload.token}
          value={item.payload.tokenFiat}
          onPress={onPress}
        />
      )
    case EUniversalSearchType.Dapp:
      return <UniversalSearchDappItem dapp={item.payload} onPress={onPress} />
  }
}
