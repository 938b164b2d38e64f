/*
 * Draws a pinned tab as a narrow card with icon and name only, without picture or close button;
 * closing is left to the menu that a long press opens. Like the larger card it gets an id, reads
 * the tab itself and hands the id back on a press, so the list can give both kinds the same
 * handlers.
 */
import { memo } from 'react'
import { SizableText, Stack, XStack } from '@components/index'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'
import { useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { AskingMark, useAskingText } from './AskingMark'
import type { TabItemProps } from './MobileTabListItem'
import { tabName } from './tabName'

/** A pinned tab, as a small card. */
export const MobileTabListPinnedItem = memo(function MobileTabListPinnedItem(props: TabItemProps) {
  const { id, activeTabId, onSelectedItem, onLongPress } = props
  const { tab } = useWebTabDataById(id)
  // Called even without a tab, since hooks must run on each render; the empty list then gives no
  // text.
  const asks = useAskingText(tab ? [tab] : [])
  // The tab may have been closed while its id is still listed.
  if (!tab) return null
  const name = tabName(tab)
  return (
    <Stack
      role="button"
      aria-label={asks ? `${name}, ${asks}` : name}
      aria-current={id === activeTabId}
      width={125}
      flexShrink={0}
      borderWidth={2}
      borderColor={id === activeTabId ? '$brand11' : '$transparent'}
      borderRadius="$3"
      bg="$bgStrong"
      animation="quick"
      pressStyle={{ transform: 'scale(0.95)' }}
      focusVisibleStyle={{ outlineWidth: 2, outlineStyle: 'solid', outlineColor: '$focusRing' }}
      onPress={() => onSelectedItem(id)}
      onLongPress={() => onLongPress(id)}
    >
      <XStack testID={`tab-list-stack-pinned-${id}`} height={40} alignItems="center" gap="$2" px="$2.5">
        <DiscoveryIcon uri={tab.favicon ?? ''} size="$4" borderRadius="$1" />
        <SizableText flex={1} size="$bodySmMedium" numberOfLines={1} userSelect="none">
          {name}
        </SizableText>
        {asks && <AskingMark />}
      </XStack>
    </Stack>
  )
})
