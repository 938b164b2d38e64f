/*
 * Draws a short label for an address, and makes it the trigger of a popover if there is content to
 * read.
 */
import { memo } from 'react'
import { Badge, Icon, Popover, SizableText, Stack, type BadgeType, type IconName } from '@components/index'

type AddressBadgeProps = {
  title: string
  icon?: IconName
  /** Opens with a press. */
  content?: string
  badgeType?: BadgeType
  popoverTitle?: string
}

export const AddressBadge = memo(
  ({ title, icon, content, badgeType = 'default', popoverTitle = title }: AddressBadgeProps) => {
    // The role and the larger touch area come only with content, so a badge that opens nothing
    // isn't announced as a button.
    const badge = (
      <Badge
        badgeType={badgeType}
        gap="$1"
        userSelect="none"
        {...(content && { role: 'button', hitSlop: { top: 12, bottom: 12 } })}
      >
        {icon && <Icon name={icon} size="$4" />}
        <Badge.Text>{title}</Badge.Text>
      </Badge>
    )
    if (!content) return badge
    return (
      <Popover
        title={popoverTitle}
        placement="bottom-start"
        renderTrigger={badge}
        renderContent={
          <Stack p="$5" pt="$2">
            <SizableText>{content}</SizableText>
          </Stack>
        }
      />
    )
  },
)
// Set by hand, because the arrow function given to memo has no name to show in tools.
AddressBadge.displayName = 'AddressBadge'
