/*
 * Puts the connection badge opposite the refresh button. While prices are neither live nor lost
 * there is no badge, but its empty Stack remains and keeps the button at the right end.
 */
import { NetworkStatusBadge, Stack, XStack } from '@components/index'
import { useIsPriceLive } from '../hooks/useIsPriceLive'
import { useIsPriceLost } from '../hooks/useIsPriceLost'
import { PerpRefreshButton } from './PerpRefreshButton'

export function PerpContentFooter() {
  const isLive = useIsPriceLive()
  const isLost = useIsPriceLost()
  return (
    <XStack px="$5" py="$2" gap="$3" alignItems="center" justifyContent="space-between">
      <Stack>{(isLive || isLost) && <NetworkStatusBadge connected={isLive} />}</Stack>
      <PerpRefreshButton />
    </XStack>
  )
}
