/*
 * Renders a row of tabs and marks one of them as selected. The selection belongs either to the
 * parent, through activeKey, or to the row itself, through ownKey.
 */
import { useState } from 'react'
import { listItemPressStyle, SizableText, XStack, type StackProps } from '@components/index'

type HeaderNavigationItem = { key: string; label: string; onPress?: () => void }

type HeaderNavigationProps = Omit<StackProps, 'children'> & {
  items: readonly HeaderNavigationItem[]
  /** Null marks none. Without it the row marks what was pressed last. */
  activeKey?: string | null
  onTabChange?: (key: string) => void
}

/** Tabs as a row of words. */
export function HeaderNavigation({ items, activeKey, onTabChange, ...settings }: HeaderNavigationProps) {
  // The first item is read on the first render only; later changes to items don't move the mark.
  // An empty list starts with undefined.
  const [ownKey, setOwnKey] = useState(items[0]?.key)
  // Only undefined hands the choice to the row: null stays null, equals no key and leaves all tabs
  // unmarked.
  const active = activeKey === undefined ? ownKey : activeKey
  return (
    <XStack role="tablist" testID="Header-Navigation" alignItems="center" gap="$5" {...settings}>
      {items.map(({ key, label, onPress }) => (
        <XStack
          key={key}
          role="tab"
          aria-selected={key === active}
          alignItems="center"
          minWidth={44}
          minHeight={44}
          borderRadius="$1"
          focusVisibleStyle={listItemPressStyle.focusVisibleStyle}
          onPress={() => {
            // With activeKey given, a press changes nothing here; the parent has to pass the new
            // key. The row's handler runs before the item's own.
            if (activeKey === undefined) setOwnKey(key)
            onTabChange?.(key)
            onPress?.()
          }}
        >
          <SizableText
            size="$bodyLgMedium"
            color={key === active ? '$text' : '$textSubdued'}
            userSelect="none"
          >
            {label}
          </SizableText>
        </XStack>
      ))}
    </XStack>
  )
}
