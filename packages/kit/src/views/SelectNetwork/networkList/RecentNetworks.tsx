/*
 * Draws the recent networks as a row of pills that scrolls sideways, each with avatar and name. A
 * press hands the whole network to onPressItem, just as a row of the list below does.
 */
import { useIntl } from 'react-intl'
import { listItemPressStyle, ScrollView, SectionHeader, SizableText, XStack, YStack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type RecentNetworksProps = {
  networks: ServerNetwork[]
  /**
   * Sets the order of the pills, and may hold ids that aren't among the networks.
   */
  recentIds: string[]
  onPressItem?: (network: ServerNetwork) => unknown
}

/** The networks that were left last, of those that can be chosen. */
export function RecentNetworks({ networks, recentIds, onPressItem }: RecentNetworksProps) {
  const { formatMessage } = useIntl()
  // An id without a network becomes an empty array, which flatMap drops. The ids b, x, a with the
  // networks a and b give b, a.
  const recent = recentIds.flatMap((id) => networks.find((network) => network.id === id) ?? [])
  // Otherwise the heading would stand above an empty strip.
  if (recent.length === 0) return null
  return (
    <YStack pb="$3">
      <SectionHeader title={formatMessage({ id: ETranslations.network_selector_recent })} />
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <XStack px="$5" gap="$2">
          {recent.map((network) => (
            <XStack
              key={network.id}
              role="button"
              alignItems="center"
              gap="$2"
              height="$11"
              px="$3"
              borderRadius="$full"
              borderWidth={1}
              borderColor="$borderSubdued"
              {...listItemPressStyle}
              onPress={() => onPressItem?.(network)}
            >
              <NetworkAvatar networkId={network.id} size="$5" />
              <SizableText size="$bodyMdMedium" userSelect="none">
                {network.name}
              </SizableText>
            </XStack>
          ))}
        </XStack>
      </ScrollView>
    </YStack>
  )
}
