import { usePerpsNetworkStatusAtom } from '@background/states/atoms'
import { NetworkStatusBadge, XStack } from '@components/index'
import { PerpRefreshButton } from './PerpRefreshButton'

export function PerpContentFooter() {
  const [{ connected }] = usePerpsNetworkStatusAtom()
  return (
    <XStack px="$5" py="$2" gap="$3" alignItems="center" justifyContent="space-between">
      <NetworkStatusBadge connected={connected} />
      <PerpRefreshButton />
    </XStack>
  )
}
