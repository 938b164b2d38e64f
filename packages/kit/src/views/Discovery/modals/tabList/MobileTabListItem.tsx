/*
 * Draws one unpinned tab as a card: a header with icon and name, below it the stored picture of
 * the page, or a large icon while there is none. The card gets only an id and looks up the tab
 * itself, so the list needn't pass tab data down. Presses go back to the list with that id. The
 * close button lies beside the pressable card, not inside it, so closing a tab doesn't also select
 * it.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Image, IconButton, SizableText, Stack, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DiscoveryIcon } from '@kit/components/DiscoveryIcon/DiscoveryIcon'
import { useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { useStoredPicture } from '../screenshots/useStoredPicture'
import { AskingMark, useAskingText } from './AskingMark'
import { TAB_LIST_HEADER_HEIGHT } from './tabListLayout'
import { tabName } from './tabName'

/**
 * Shared with the pinned card, which has no close button; that is why onCloseItem is added
 * separately below.
 */
export type TabItemProps = {
  id: string
  /**
   * Null marks no card as current, which the list uses while the home page is shown.
   */
  activeTabId: string | null
  onSelectedItem: (id: string) => void
  onLongPress: (id: string) => void
}

/** A tab with its name and what its page looked like last. */
export const MobileTabListItem = memo(function MobileTabListItem(
  props: TabItemProps & { onCloseItem: (id: string) => void },
) {
  const { id, activeTabId, onSelectedItem, onLongPress, onCloseItem } = props
  const { formatMessage } = useIntl()
  const { tab } = useWebTabDataById(id)
  // This hook and the next run before the early return, since React needs the same hooks on each
  // render; hence the empty list for a tab that is gone.
  const asks = useAskingText(tab ? [tab] : [])
  const picture = useStoredPicture(tab?.thumbnail)
  // A card can outlive its tab for a moment, as the ids come from the list above.
  if (!tab) return null
  const name = tabName(tab)
  return (
    <Stack flex={1} minWidth={0}>
      <Stack
        role="button"
        aria-label={asks ? `${name}, ${asks}` : name}
        aria-current={id === activeTabId}
        testID={`tab-modal-list-item-${id}`}
        bg="$bgSubdued"
        borderWidth={2}
        borderColor={id === activeTabId ? '$brand11' : '$borderSubdued'}
        borderRadius="$4"
        overflow="hidden"
        animation="quick"
        pressStyle={{ transform: 'scale(0.96)' }}
        focusVisibleStyle={{ outlineWidth: 2, outlineStyle: 'solid', outlineColor: '$focusRing' }}
        onPress={() => onSelectedItem(id)}
        onLongPress={() => onLongPress(id)}
      >
        <XStack height={TAB_LIST_HEADER_HEIGHT} alignItems="center" gap="$2" pl="$2" pr="$9">
          <DiscoveryIcon uri={tab.favicon ?? ''} size="$4" borderRadius="$1" />
          <SizableText flex={1} size="$bodySmMedium" numberOfLines={1} userSelect="none">
            {name}
          </SizableText>
          {asks && <AskingMark />}
        </XStack>
        <Stack aspectRatio={1} alignItems="center" justifyContent="center" bg="$bgApp">
          {picture ? (
            <Image src={picture} width="100%" height="100%" />
          ) : (
            <DiscoveryIcon uri={tab.favicon ?? ''} size="$10" borderRadius="$2" />
          )}
        </Stack>
      </Stack>
      <IconButton
        position="absolute"
        top={4}
        right={3}
        variant="tertiary"
        size="small"
        iconSize="$4"
        icon="CrossedLargeOutline"
        title={formatMessage({ id: ETranslations.explore_close_tab })}
        testID={`tab-modal-list-item-close-${id}`}
        onPress={() => onCloseItem(id)}
      />
    </Stack>
  )
})
