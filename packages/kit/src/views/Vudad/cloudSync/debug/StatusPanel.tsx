/*
 * Loads the time status when mounted and lists its fields as names and values. The rows come from
 * the entries of the result, so a field added by the service shows up without a change here.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { DescriptionList } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

/** Of the device's clock, by which changes are dated. */
export function StatusPanel() {
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceVudadCloudSync.getLocalSystemTimeStatus(),
    [],
    { watchLoading: true },
  )
  // A missing result may mean loading or failure; isLoading tells PageLoading which.
  if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <DescriptionList p="$5">
      {Object.entries(result).map(([name, value]) => (
        <DescriptionList.Item key={name}>
          <DescriptionList.Item.Key>{name}</DescriptionList.Item.Key>
          <DescriptionList.Item.Value>{value}</DescriptionList.Item.Value>
        </DescriptionList.Item>
      ))}
    </DescriptionList>
  )
}
