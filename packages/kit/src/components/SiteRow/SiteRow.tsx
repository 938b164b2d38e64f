/*
 * Builds a list item out of a site's address and whatever else is known of it. The address is
 * shortened for display first, and then fills whichever of the two text lines would otherwise lack
 * something to say.
 */
import type { ReactNode } from 'react'
import { Icon, Stack, type IconName, type TextMatch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { formatHiddenHttpsUrl } from '@kit/utils/browser/webSiteUrl'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'

type SiteRowProps = {
  /**
   * May be empty; the address then takes its place.
   */
  title: string
  url: string
  /**
   * Not used when an icon is given.
   */
  logo?: string
  /** In place of the site's own. */
  icon?: IconName
  /**
   * Belongs to the title, so it is dropped when the address stands in for an empty one.
   */
  titleMatch?: TextMatch
  /** In place of the address. */
  subtitle?: string
  isHighlighted?: boolean
  testID?: string
  onPress?: () => void
  children?: ReactNode
}

/** A site in a list: its icon, its name and where it is. */
export function SiteRow(props: SiteRowProps) {
  const {
    title,
    url,
    logo = '',
    icon,
    subtitle,
    titleMatch,
    isHighlighted,
    testID,
    onPress,
    children,
  } = props
  // Appears at most once by itself: as the title if there is none, or as the subtitle if the title
  // says something else. A title equal to the address leaves the subtitle out. A given subtitle
  // wins in each case, even an empty one.
  const address = formatHiddenHttpsUrl(url).hiddenHttpsUrl
  return (
    <ListItem
      minHeight={60}
      renderAvatar={
        <Stack
          width="$10"
          height="$10"
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          borderRadius="$2"
          bg="$bgStrong"
        >
          {icon ? (
            <Icon name={icon} size="$6" color="$iconSubdued" />
          ) : (
            <DiscoveryIcon uri={logo} size="$6" borderRadius="$1" />
          )}
        </Stack>
      }
      title={title || address}
      titleMatch={title ? titleMatch : undefined}
      titleProps={{ numberOfLines: 1 }}
      subtitle={subtitle ?? (title && title !== address ? address : undefined)}
      subtitleProps={{ numberOfLines: 1 }}
      bg={isHighlighted ? '$bgActive' : undefined}
      testID={testID}
      onPress={onPress}
    >
      {children}
    </ListItem>
  )
}
