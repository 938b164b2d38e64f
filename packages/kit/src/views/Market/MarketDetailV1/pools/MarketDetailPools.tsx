/*
 * Fetches the pools in which a coin is traded, grouped by network, and shows one group at a time
 * in a sortable table. Chips above the table choose the group, and pressing a row opens that
 * pool's details in a dialog. The choice of network lives in MarketDetailPools, while the sorting
 * lives in PoolTable and starts afresh for another network.
 */
import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Table, useInPageDialog, XStack, YStack } from '@components/index'
import { NetworksFilterItem } from '@kit/components/NetworksFilterItem/NetworksFilterItem'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MarketPool, MarketTokenDetailV1 } from '@shared/types/marketCoin'
import { useSortType } from '../../components/useSortType'
import { Figure } from '../../MarketHomeV2/tokenList/Figure'
import { PoolDetails } from './PoolDetails'
import { PoolIdentity } from './PoolIdentity'

/** With figures that can be sorted by. */
type PoolRow = { pool: MarketPool; name: string; liquidity: number; volume24h: number }

type NetworkChipProps = { networkId: string; isSelected: boolean; onPress: () => void }

function NetworkChip({ networkId, ...props }: NetworkChipProps) {
  // The network may be undefined; the chip then shows the network's id in place of a name, and no
  // picture.
  const { name, logoURI } = useNetwork({ networkId }) ?? {}
  return <NetworksFilterItem networkName={name ?? networkId} networkImageUri={logoURI} {...props} />
}

function PoolTable({ pools, networkId }: { pools: readonly MarketPool[]; networkId: string }) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const dialog = useInPageDialog()
  // Number() lets the figures be compared by size: as text, 900 would come after 1000. The memo
  // keeps the same array while pools is the same, so a rendering for another reason gives the
  // sorting no new list. Each row also carries its pool, which the cells and the dialog read.
  const rows = useMemo(
    () =>
      pools.map((pool): PoolRow => ({
        pool,
        name: pool.name,
        liquidity: Number(pool.liquidity),
        volume24h: Number(pool.volume24h),
      })),
    [pools],
  )
  // The table shows the sorted list, not rows; the header's handler below is what changes the
  // order.
  const { sortedListData, handleSortTypeChange } = useSortType(rows)
  return (
    <Table
      scrollEnabled={false}
      stickyHeader={false}
      dataSource={sortedListData}
      keyExtractor={({ pool }) => pool.address}
      rowProps={{ px: '$3', mx: '$2', gap: '$2', minHeight: 56 }}
      columns={[
        {
          title: formatMessage({ id: ETranslations.market_pools }),
          dataIndex: 'name',
          columnWidth: 0,
          columnProps: { flexGrow: 1, minWidth: 0 },
          // The cell draws the whole pool, while sorting this column goes by the plain name in the
          // row.
          render: (_, { pool }) => <PoolIdentity pool={pool} />,
        },
        {
          title: [ETranslations.dexmarket_liquidity, ETranslations.dexmarket_search_result_vol]
            .map((id) => formatMessage({ id }))
            .join(' / '),
          dataIndex: 'liquidity',
          columnWidth: 120,
          align: 'right',
          // Two figures share this column. Its dataIndex is liquidity, so that is the one its
          // header sorts by.
          render: (_, { liquidity, volume24h }) => (
            <YStack alignItems="flex-end">
              <Figure size="$bodyLgMedium" formatterOptions={{ currency }}>
                {liquidity}
              </Figure>
              <Figure color="$textSubdued" formatterOptions={{ currency }}>
                {volume24h}
              </Figure>
            </YStack>
          ),
        },
      ]}
      onHeaderRow={({ dataIndex }) => ({
        // The column's dataIndex doubles as the name of the row field to sort by, so it has to
        // match a key of PoolRow.
        onSortTypeChange: (order) => handleSortTypeChange({ columnName: dataIndex, order }),
      })}
      onRow={({ pool }) => ({
        // The group's networkId is passed along with the pool, because the details need it to draw
        // the address.
        onPress: () =>
          dialog.show({
            title: formatMessage({ id: ETranslations.global_details }),
            showFooter: false,
            renderContent: <PoolDetails pool={pool} networkId={networkId} />,
          }),
      })}
    />
  )
}

/** Where the coin is traded, on one of its networks at a time. */
export function MarketDetailPools({ detailPlatforms }: Pick<MarketTokenDetailV1, 'detailPlatforms'>) {
  // A position in groups, not an id, so it means something only together with the current list.
  const [chosen, setChosen] = useState(0)
  // The dependency is the platforms' text, so a new object with equal content does not fetch the
  // pools again. Until the answer comes groups is empty and nothing is drawn.
  const { result: groups = [] } = usePromiseResult(
    () => backgroundApiProxy.serviceMarket.fetchPools(detailPlatforms),
    // Each refresh brings an equal one.
    [JSON.stringify(detailPlatforms)],
  )
  // A choice beyond the end falls back to the first group: position 2 in a list of two gives group
  // 0. The chips compare the group itself, not the position, so the first one is then marked as
  // selected.
  const group = groups[chosen] ?? groups[0]
  if (!group) return null
  // With a single group there is nothing to choose, so the chips are left out. The table's key is
  // the group's id: another group mounts a new table, and the former sorting is dropped.
  return (
    <YStack gap="$2">
      {groups.length > 1 && (
        <XStack px="$5" gap="$2" flexWrap="wrap">
          {groups.map(({ localId, kelvraNetworkId }, index) => (
            <NetworkChip
              key={localId}
              networkId={kelvraNetworkId}
              isSelected={groups[index] === group}
              onPress={() => setChosen(index)}
            />
          ))}
        </XStack>
      )}
      <PoolTable key={group.localId} pools={group.data} networkId={group.kelvraNetworkId} />
    </YStack>
  )
}
