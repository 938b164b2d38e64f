/*
 * Draws a bell button for a header and, when asked, a badge over its corner. The badge is a
 * sibling laid over the button, so the button's own props pass through untouched and its
 * accessible name stays free of the count.
 */
import { formatBadgeNumber } from '@shared/notifications/formatBadgeNumber'
import type { PressEvent } from '../primitives/pressEvents'
import { SizableText } from '../primitives/SizableText'
import { Stack, XStack } from '../primitives/stacks'
import type { IconButtonProps } from '../button/IconButton'
import { HeaderIconButton } from './HeaderIconButton'

type HeaderNotificationButtonProps = Pick<IconButtonProps, 'size' | 'iconSize' | 'title'> & {
  /**
   * Decides alone whether there is a badge: a count without it shows nothing.
   */
  showBadge?: boolean
  /** Without a count, the badge is a dot. */
  badgeCount?: number
  onPress?: (event: PressEvent) => unknown
  testID?: string
}

/**
 * Only a missing count gives the dot; 0 is a count and goes through `formatBadgeNumber` like any
 * other. The box is pinned by its right edge with its content at that end, so a longer number
 * grows to the left. It lies over the bell, and without `pointerEvents="none"` it would catch
 * presses meant for the button.
 */
function Badge({ count }: { count?: number }) {
  return (
    <XStack
      position="absolute"
      right="$-2.5"
      top="$-2"
      width="$10"
      justifyContent="flex-end"
      pointerEvents="none"
    >
      <Stack borderRadius="$full" bg="$bgApp" borderWidth={2} borderColor="$transparent">
        <Stack
          alignItems="center"
          justifyContent="center"
          minWidth="$4"
          height="$4"
          px="$1"
          borderRadius="$full"
          bg="$bgCriticalStrong"
        >
          {count === undefined ? (
            <Stack width="$1" height="$1" borderRadius="$full" bg="$textOnColor" />
          ) : (
            <SizableText size="$bodySm" color="$textOnColor" fontVariant="tabular-nums">
              {formatBadgeNumber(count)}
            </SizableText>
          )}
        </Stack>
      </Stack>
    </XStack>
  )
}

export function HeaderNotificationButton(props: HeaderNotificationButtonProps) {
  // The badge's props are taken out here so that `button` holds just what the icon button is to
  // receive.
  const { showBadge = false, badgeCount, testID = 'headerNotificationButton', ...button } = props
  return (
    <Stack>
      <HeaderIconButton icon="BellOutline" testID={testID} {...button} />
      {showBadge && <Badge count={badgeCount} />}
    </Stack>
  )
}
