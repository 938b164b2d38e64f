/*
 * Shows the network that a slot is on, as a logo with or without its name, and opens the chain
 * selector by press or shortcut. `useNetworkSelectorTrigger` supplies both the network and the way
 * to open the selector. With `hideOnNoAccount` a missing account name hides the trigger
 * altogether, and that check comes before the skeleton for a missing network.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, NATIVE_HIT_SLOP, SizableText, Skeleton, XStack } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { EShortcutEvents } from '@shared/enums/shortcutEvents'
import { ETranslations } from '@shared/locale/ETranslations'
import { useShortcutsOnRouteFocused } from '../useShortcutsOnRouteFocused'
import { useNetworkSelectorTrigger } from './useNetworkSelectorTrigger'

type NetworkSelectorTriggerHomeProps = {
  num: number
  recordNetworkHistoryEnabled?: boolean
  hideOnNoAccount?: boolean
  /** The small one is the logo alone. */
  size?: 'small' | 'large'
}

/**
 * `memo` skips a render when the parent passes equal props; changes in the slot still come through
 * the hooks.
 */
export const NetworkSelectorTriggerHome = memo(function NetworkSelectorTriggerHome({
  num,
  recordNetworkHistoryEnabled,
  hideOnNoAccount = false,
  size = 'large',
}: NetworkSelectorTriggerHomeProps) {
  const intl = useIntl()
  const { activeAccount, showChainSelector } = useNetworkSelectorTrigger({ num })
  const { network, accountName } = activeAccount
  const open = () => showChainSelector({ recordNetworkHistoryEnabled })
  // Registered ahead of both early returns, since a hook can't be skipped from one render to the
  // next.
  useShortcutsOnRouteFocused(EShortcutEvents.NetworkSelector, open)

  if (hideOnNoAccount && !accountName) return null
  const isSmall = size === 'small'
  // The skeleton and the logo share this side, so the logo takes exactly the skeleton's place when
  // the network arrives.
  const side = isSmall ? '$6' : '$5'
  if (!network) return <Skeleton width={side} height={side} borderRadius="$full" />
  const name = network.isAllNetworks
    ? intl.formatMessage({ id: ETranslations.global_all_networks })
    : network.name
  // The small one has no text, so `aria-label` is what names it to a screen reader.
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      aria-label={name}
      testID="account-network-trigger-button"
      alignItems="center"
      gap="$1.5"
      flexShrink={1}
      minWidth={0}
      minHeight={28}
      hitSlop={isSmall ? 10 : NATIVE_HIT_SLOP}
      borderRadius={isSmall ? '$full' : '$2'}
      {...listItemPressStyle}
      onPress={open}
    >
      <NetworkAvatar networkId={network.id} size={side} />
      {!isSmall && (
        <>
          <SizableText
            testID="account-network-trigger-button-text"
            size="$bodyMdMedium"
            color="$textSubdued"
            numberOfLines={1}
            flexShrink={1}
            maxWidth="$28"
            $gtXl={{ maxWidth: '$32' }}
            userSelect="none"
          >
            {name}
          </SizableText>
          <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" flexShrink={0} />
        </>
      )}
    </XStack>
  )
})
