/*
 * Shows the slot's network and opens the chain selector by press or shortcut. Both go through
 * `open`, which does nothing when there is no other network to change to. Without a network a
 * skeleton stands in, and the name and arrow appear only when `gtMd` matches.
 */
import { Icon, listItemPressStyle, SizableText, Skeleton, useMedia, XStack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { EShortcutEvents } from '@shared/enums/shortcutEvents'
import { useShortcutsOnRouteFocused } from '../useShortcutsOnRouteFocused'
import { useNetworkSelectorTrigger } from './useNetworkSelectorTrigger'

type NetworkSelectorTriggerBrowserSingleProps = { num: number; recordNetworkHistoryEnabled?: boolean }

/** The network that a site uses, for the browser's toolbar. */
export function NetworkSelectorTriggerBrowserSingle({
  num,
  recordNetworkHistoryEnabled,
}: NetworkSelectorTriggerBrowserSingleProps) {
  const { gtMd } = useMedia()
  const { activeAccount, networkIds, showChainSelector } = useNetworkSelectorTrigger({ num })
  const { network } = activeAccount
  // On eth with only eth on offer it is disabled, with eth and polygon it isn't. A missing list
  // disables it too.
  const isDisabled = !networkIds?.some((id) => id !== network?.id)
  const open = () => {
    // The shortcut doesn't pass through the row's `disabled`, so the check is needed here as well.
    if (!isDisabled) showChainSelector({ recordNetworkHistoryEnabled })
  }
  // Stands before the early return, as React needs the same hooks in each render.
  useShortcutsOnRouteFocused(EShortcutEvents.NetworkSelector, open)

  if (!network) {
    return (
      <XStack alignItems="center" gap="$2">
        <Skeleton width="$6" height="$6" borderRadius="$full" />
        {gtMd && <Skeleton.BodyMd />}
      </XStack>
    )
  }
  return (
    <XStack
      role="button"
      aria-label={network.name}
      alignItems="center"
      gap="$2"
      maxWidth="$40"
      hitSlop={10}
      borderRadius="$2"
      {...(!isDisabled && listItemPressStyle)}
      disabled={isDisabled}
      onPress={open}
    >
      <NetworkAvatar networkId={network.id} size="$6" />
      {gtMd && (
        <SizableText size="$bodyMdMedium" numberOfLines={1} flexShrink={1} userSelect="none">
          {network.name}
        </SizableText>
      )}
      {gtMd && !isDisabled && (
        <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" flexShrink={0} />
      )}
    </XStack>
  )
}
