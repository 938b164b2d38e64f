/*
 * Lays out a trail of labels in one row that wraps, with a chevron before each label but the
 * first. An item that has onClick gets the link role, a hover colour and a wider press area. The
 * last one is marked as the current page.
 */
import { Icon } from '../icons/Icon'
import type { StackProps } from '../primitives/createStack'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'

export type BreadcrumbProps = Omit<StackProps, 'children'> & {
  /**
   * The label is also the React key, so two items in one trail must not share it.
   */
  items: readonly { label: string; onClick?: () => void }[]
}

/** The way to the page that is shown, which is the last of the items. */
export function Breadcrumb({ items, ...props }: BreadcrumbProps) {
  return (
    <XStack role="navigation" alignItems="center" flexWrap="wrap" gap="$1" {...props}>
      {items.map(({ label, onClick }, at) => {
        const isLast = at === items.length - 1
        return (
          <XStack key={label} alignItems="center" gap="$1" maxWidth="100%">
            {at > 0 && <Icon name="ChevronRightSmallOutline" size="$4" color="$iconSubdued" />}
            <SizableText
              role={onClick && 'link'}
              aria-current={isLast ? 'page' : undefined}
              size="$bodyMdMedium"
              flexShrink={1}
              color={isLast ? '$text' : '$textSubdued'}
              hoverStyle={onClick && { color: '$text' }}
              hitSlop={onClick && 12}
              onPress={onClick}
            >
              {label}
            </SizableText>
          </XStack>
        )
      })}
    </XStack>
  )
}
