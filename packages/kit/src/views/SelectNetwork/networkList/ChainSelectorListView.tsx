/*
 * Draws networks as one flat list in the order given, without sections or search, and marks the
 * row whose id equals networkId.
 */
import { useCallback } from 'react'
import { ListView } from '@components/index'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { CELL_HEIGHT } from './layout'
import { NetworkRow } from './NetworkRow'
import type { PureChainSelectorProps } from './PureChainSelectorProps'

const keyOf = ({ id }: ServerNetwork) => id

export function ChainSelectorListView({
  networks,
  networkId,
  onPressItem,
}: Pick<PureChainSelectorProps, 'networks' | 'networkId' | 'onPressItem'>) {
  // The chosen id has to stay among the dependencies, or the check mark would remain at the row
  // that was chosen before.
  const renderItem = useCallback(
    ({ item }: { item: ServerNetwork }) => (
      <NetworkRow network={item} isChosen={item.id === networkId} onPress={onPressItem} />
    ),
    [networkId, onPressItem],
  )
  return (
    <ListView
      flex={1}
      data={networks}
      keyExtractor={keyOf}
      renderItem={renderItem}
      estimatedItemSize={CELL_HEIGHT}
    />
  )
}
