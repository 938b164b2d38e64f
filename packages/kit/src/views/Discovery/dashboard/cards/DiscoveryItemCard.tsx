/*
 * Draws one site for the bookmark and the trending grids, either as a skeleton or as a link. A
 * press hands the site to the caller's function, so how it is opened is decided by the section
 * that holds the card.
 */
import { listItemPressStyle, SizableText, Skeleton, YStack } from '@components/index'
import type { DappItem } from '@shared/types/dappItem'
import type { WebSiteItem } from '@shared/types/webTab'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'

export type OpenCard = (site: { dApp?: DappItem; webSite: WebSiteItem }) => void

type DiscoveryItemCardProps = {
  logo?: string
  title: string
  url: string
  /**
   * Set for trending sites; bookmarks leave it out, and the handler then gets undefined.
   */
  dApp?: DappItem
  isLoading?: boolean
  handleOpenWebSite: OpenCard
}

/** A site as its icon with its name beneath. */
export function DiscoveryItemCard(props: DiscoveryItemCardProps) {
  const { logo = '', title, url, dApp, isLoading = false, handleOpenWebSite } = props
  // The skeleton has neither the link role nor a press handler, so a site that isn't loaded yet
  // can't be opened.
  if (isLoading) {
    return (
      <YStack alignItems="center" gap="$2" p="$2">
        <Skeleton width="$14" height="$14" borderRadius="$4" />
        <Skeleton width="$12" height="$3" my="$0.5" />
      </YStack>
    )
  }
  return (
    <YStack
      role="link"
      alignItems="center"
      gap="$2"
      p="$2"
      borderRadius="$3"
      userSelect="none"
      {...listItemPressStyle}
      onPress={() => handleOpenWebSite({ dApp, webSite: { url, title, logo } })}
      testID="discovery-card"
    >
      <DiscoveryIcon uri={logo} size="$14" borderRadius="$4" />
      <SizableText size="$bodySmMedium" textAlign="center" numberOfLines={2}>
        {title}
      </SizableText>
    </YStack>
  )
}
