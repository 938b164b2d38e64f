/*
 * Draws the row for a site's network from props alone, without reading a slot. Loading wins over
 * the network in both icon and name, so a network that is about to be replaced isn't shown
 * meanwhile.
 */
import { Icon, listItemPressStyle, SizableText, Skeleton, XStack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { DappTriggerRowProps } from '../accountTriggers/DappTriggerProps'

type NetworkProps = { network?: Pick<ServerNetwork, 'id' | 'name'>; isLoading: boolean }

/**
 * Its three forms share one size, so the icon's place doesn't shift when loading ends.
 */
function InterNetworkIcon({ isLoading, network }: NetworkProps) {
  if (isLoading) return <Skeleton width="$5" height="$5" borderRadius="$full" />
  // Without a network the icon is a question mark and the name stays empty.
  if (!network?.id) return <Icon name="QuestionmarkOutline" size="$5" color="$iconSubdued" />
  return <NetworkAvatar networkId={network.id} size="$5" />
}

const InterNetworkName = ({ isLoading, network }: NetworkProps) =>
  isLoading ? (
    <Skeleton width="$14" height="$5" />
  ) : (
    <SizableText size="$bodyMd" numberOfLines={1} userSelect="none">
      {network?.name}
    </SizableText>
  )

export function NetworkSelectorTriggerDappConnectionCmp({
  network,
  isLoading,
  triggerDisabled,
  handlePress,
  ...settings
}: NetworkProps & DappTriggerRowProps) {
  // `settings` can replace the layout and press style above it, but not `disabled` and `onPress`,
  // which come after.
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$2"
      height="$11"
      px="$3"
      {...(!triggerDisabled && listItemPressStyle)}
      {...settings}
      disabled={triggerDisabled}
      onPress={handlePress}
    >
      <InterNetworkIcon network={network} isLoading={isLoading} />
      <InterNetworkName network={network} isLoading={isLoading} />
      {!triggerDisabled && <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />}
    </XStack>
  )
}
