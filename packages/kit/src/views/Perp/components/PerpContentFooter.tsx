import { NetworkStatusBadge, XStack } from '@components/index'
import { useIsPriceLive } from '../hooks/useIsPriceLive'
import { PerpRefreshButton } from './PerpRefreshButton'

export function PerpContentFooter() {
  const isLive = useIsPriceLive()
  return (
    <XStack px="$5" py="$2" gap="$3" alignItems="center" justifyContent="space-between">
      <NetworkStatusBadge connected={isLive} />
      <PerpRefreshButton />
    </XStack>
  )
}
