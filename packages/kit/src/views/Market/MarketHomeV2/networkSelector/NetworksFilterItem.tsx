import { useMedia } from '@components/index'
import {
  NetworksFilterItem as SharedNetworksFilterItem,
  type NetworksFilterItemProps,
} from '@kit/components/NetworksFilterItem/NetworksFilterItem'

/** One network of the market. On phones only the chosen one has room for its picture. */
export function NetworksFilterItem({
  networkImageUri,
  isSelected = false,
  ...props
}: NetworksFilterItemProps) {
  const { md } = useMedia()
  return (
    <SharedNetworksFilterItem
      networkImageUri={md && !isSelected ? undefined : networkImageUri}
      isSelected={isSelected}
      flexShrink={0}
      px="$3"
      borderColor="$transparent"
      bg={isSelected ? '$bgActive' : '$transparent'}
      $md={{ borderRadius: '$full' }}
      {...props}
    />
  )
}
