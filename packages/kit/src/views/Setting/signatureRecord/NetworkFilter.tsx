/*
 * Draws the button that picks the network to filter by. It keeps no choice itself: the id comes
 * from the caller, a press opens the chain selector with that id as default, and the chosen
 * network's id goes back through onChange.
 */
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, XStack } from '@components/index'
import { useConfigurableChainSelector } from '@kit/components/AccountSelector/networkTriggers/useConfigurableChainSelector'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'

type NetworkFilterProps = { networkId: string; onChange: (networkId: string) => void }

/** The logo of the network whose signatures are shown. */
export function NetworkFilter({ networkId, onChange }: NetworkFilterProps) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })
  const openChainSelector = useConfigurableChainSelector()
  // The button shows just a logo and a chevron, so this name is what a screen reader has to go by.
  // All networks get a translated name, others their own; it stays undefined while the network is
  // not known.
  const name = network?.isAllNetworks
    ? formatMessage({ id: ETranslations.global_all_networks })
    : network?.name
  return (
    <XStack
      role="button"
      aria-haspopup="dialog"
      aria-label={name}
      alignItems="center"
      gap="$1"
      minHeight={28}
      hitSlop={8}
      borderRadius="$2"
      {...listItemPressStyle}
      onPress={() => openChainSelector({ defaultNetworkId: networkId, onSelect: ({ id }) => onChange(id) })}
    >
      <NetworkAvatar networkId={networkId} size="$6" />
      <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
    </XStack>
  )
}
