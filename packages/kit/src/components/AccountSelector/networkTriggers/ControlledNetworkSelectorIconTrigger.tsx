/*
 * Draws a network's logo as a button that opens the chain selector page. It loads the networks
 * from the background, narrows them to `networkIds`, and looks up `value` among what is left. The
 * choice isn't kept here: it goes out through `onChange`, and the logo changes once the parent
 * hands in a new `value`.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Icon, listItemPressStyle, XStack, type StackProps } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useConfigurableChainSelector } from './useConfigurableChainSelector'

type ControlledNetworkSelectorIconTriggerProps = Omit<StackProps, 'children' | 'onPress' | 'title'> & {
  /** All, when none are named. */
  networkIds?: readonly string[]
  value?: string
  onChange?: (networkId: string) => void
  title?: string
  excludeAllNetworkItem?: boolean
}

/** The network field of a form where there is room for no more than its logo. */
export function ControlledNetworkSelectorIconTrigger({
  networkIds,
  value,
  onChange,
  title,
  excludeAllNetworkItem,
  ...settings
}: ControlledNetworkSelectorIconTriggerProps) {
  const openChainSelector = useConfigurableChainSelector()
  const { result: all } = usePromiseResult(
    async () => {
      const { serviceNetwork } = backgroundApiProxy
      return (await serviceNetwork.getAllNetworks({ excludeAllNetworkItem })).networks
    },
    [excludeAllNetworkItem],
    { initResult: [] },
  )
  // Keeps the loaded order, not that of `networkIds`, and drops ids that weren't loaded. Only a
  // missing `networkIds` means all of them; an empty one leaves none.
  const networks = networkIds ? all.filter(({ id }) => networkIds.includes(id)) : all
  // Undefined while the list loads, without a `value`, or for one outside the list; the question
  // mark shows then.
  const current = networks.find(({ id }) => id === value)
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      aria-label={[title, current?.name].filter(Boolean).join(', ')}
      testID="account-network-trigger-button"
      alignItems="center"
      hitSlop={10}
      borderRadius="$full"
      {...listItemPressStyle}
      {...settings}
      onPress={() =>
        openChainSelector({
          title,
          networkIds: networks.map(({ id }) => id),
          defaultNetworkId: current?.id,
          excludeAllNetworkItem,
          onSelect: ({ id }) => onChange?.(id),
        })
      }
    >
      {current ? (
        <NetworkAvatar networkId={current.id} size="$6" />
      ) : (
        <Icon name="QuestionmarkOutline" size="$6" color="$iconSubdued" />
      )}
    </XStack>
  )
}
