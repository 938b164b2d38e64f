/*
 * Lists the decrypted sync items of one source, local or server. The activeTab prop picks the
 * loader, and its result feeds the list; a retry or a pull on the list runs the loader again. A
 * row shows the item's type and flags, a one-line description of its data, and its time and id.
 */
import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Badge, SizableText, Tabs, XStack, YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { describeRawData } from './describeRawData'

const { serviceVudadCloudSync } = backgroundApiProxy

const loaders = {
  local: () => serviceVudadCloudSync.decryptAllLocalSyncItems(),
  // Deleted items are asked for too, so that the isDeleted badge can show up among the server's
  // items.
  server: () => serviceVudadCloudSync.decryptAllServerSyncItems({ includeDeleted: true }),
}

/**
 * Taken from the local loader alone, yet the server's items go through the same renderItem and
 * must fit it as well.
 */
type Item = Awaited<ReturnType<(typeof loaders)['local']>>[number]

const RawDataJsonView = ({ rawDataJson }: Pick<Item, 'rawDataJson'>) =>
  rawDataJson && (
    <SizableText size="$bodySm" color="$textSubdued" overflowWrap="anywhere">
      {describeRawData(rawDataJson)}
    </SizableText>
  )

const SyncItem = ({ item }: { item: Item }) => (
  <YStack px="$5" py="$2" gap="$1">
    <XStack gap="$2" alignItems="center" flexWrap="wrap">
      <SizableText size="$bodyMdMedium">{item.dataType}</SizableText>
      {item.isDeleted && <Badge badgeType="critical">isDeleted</Badge>}
      {!item.localSceneUpdated && <Badge badgeType="warning">!localSceneUpdated</Badge>}
    </XStack>
    <RawDataJsonView rawDataJson={item.rawDataJson} />
    <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums" overflowWrap="anywhere">
      {item.dataTime && new Date(item.dataTime).toISOString()} {item.id}
    </SizableText>
  </YStack>
)

export function SyncItemTable({ activeTab }: { activeTab: keyof typeof loaders }) {
  // The dependency on activeTab makes a change of tab load anew.
  const { result, isLoading, run } = usePromiseResult(loaders[activeTab], [activeTab], { watchLoading: true })
  // Keeps one identity between renders, so the list doesn't see a changed prop.
  const renderItem = useCallback(({ item }: { item: Item }) => <SyncItem item={item} />, [])
  if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <Tabs.FlatList
      data={result}
      keyExtractor={({ id }) => id}
      renderItem={renderItem}
      refreshControl={<PullToRefresh onRefresh={run} />}
    />
  )
}
