/*
 * Draws a pressable row that looks like a large text input and opens the chain selector. It keeps
 * no choice of its own: value is resolved to a network through useNetwork, and the picked id goes
 * out through onChange, so the row changes only once the owner passes a new value. The shared
 * input styles supply its colours, padding and focus look, including those for the disabled and
 * error states.
 */
import { useId, type Ref } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { getSharedInputStyles, Icon, SizableText, XStack, type StackProps } from '@components/index'
import { useConfigurableChainSelector } from '@kit/components/AccountSelector/networkTriggers/useConfigurableChainSelector'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Here title belongs to the selector's page, so the stack's own is left out. The remaining stack
 * settings are spread after the default look and may replace it, but before disabled and onPress,
 * which stay under the component's control.
 */
export type ChainSelectorInputProps = Omit<StackProps, 'children' | 'onPress' | 'title' | 'ref'> & {
  ref?: Ref<View>
  value?: string
  onChange?: (networkId: string) => void
  /** All, when none are named. */
  networkIds?: string[]
  /** False offers all networks as one. */
  excludeAllNetworkItem?: boolean
  /** Of the page on which the network is picked. */
  title?: string
  error?: boolean
}

/** Shows the network of a form's value, and lets the user pick another one. */
export function ChainSelectorInput({
  value,
  onChange,
  networkIds,
  excludeAllNetworkItem = true,
  title,
  error,
  disabled = false,
  'aria-labelledby': labelId,
  ...settings
}: ChainSelectorInputProps) {
  const intl = useIntl()
  // Lets the button be named by the form's label followed by the network shown. Without a label
  // from outside, aria-labelledby stays unset and the name comes from the row's content.
  const nameId = useId()
  // While no network is found for the value, the row has no avatar and shows the request to select
  // one in the placeholder colour.
  const network = useNetwork({ networkId: value })
  const openChainSelector = useConfigurableChainSelector()
  const look = getSharedInputStyles({ size: 'large', disabled, error })
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      aria-labelledby={labelId && `${labelId} ${nameId}`}
      alignItems="center"
      gap="$2.5"
      minHeight={50}
      px={look.px}
      py={look.py}
      borderWidth={look.borderWidth}
      borderColor={look.borderColor}
      borderRadius="$3"
      $gtMd={{ borderRadius: '$2' }}
      bg={look.backgroundColor}
      cursor={disabled ? 'not-allowed' : 'pointer'}
      focusVisibleStyle={look.focusVisibleStyle}
      {...settings}
      disabled={disabled}
      onPress={() =>
        openChainSelector({
          title,
          networkIds,
          defaultNetworkId: value,
          excludeAllNetworkItem,
          // Of the picked network only the id is handed on. Without onChange a pick changes
          // nothing.
          onSelect: ({ id }) => onChange?.(id),
        })
      }
    >
      {network && <NetworkAvatar networkId={network.id} size="$6" />}
      <SizableText
        id={nameId}
        flex={1}
        size="$bodyLg"
        color={network ? look.color : look.placeholderTextColor}
        numberOfLines={1}
        userSelect="none"
      >
        {network?.name ?? intl.formatMessage({ id: ETranslations.global_select_network })}
      </SizableText>
      {!disabled && <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />}
    </XStack>
  )
}
