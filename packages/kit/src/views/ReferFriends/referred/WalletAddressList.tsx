/*
 * Lists a wallet's addresses with the avatar and name of their network and a button that copies
 * the address. WalletAddressList finds the matching network for each address among those it was
 * given, and AddressRow fills in what is lacking from the app's own networks.
 */
import { useIntl } from 'react-intl'
import { ListView, useClipboard, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralNetwork, ReferredAddress } from '@shared/types/referral'
import { EmptyData } from './EmptyData'

/**
 * A missing network is normal: the lookup by networkId gives undefined when nothing matches.
 */
type AddressRowProps = Pick<ReferredAddress, 'address' | 'networkId'> & {
  /** Describes networks that this wallet may not know. */
  network?: ReferralNetwork
}

function AddressRow({ address, networkId, network }: AddressRowProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // Called even when network is given, because hooks must run in the same order on each render.
  const known = useNetwork({ networkId })
  // The name and the logo fall back separately. A given network with a name but no logo keeps its
  // name and takes the logo from known.
  const name = network?.name ?? known?.name
  const logoURI = network?.logoURI ?? known?.logoURI
  return (
    <ListItem
      renderAvatar={
        <NetworkAvatarBase networkId={networkId} logoURI={logoURI} networkName={name} size="$10" />
      }
      renderItemText={
        <YStack flex={1} minWidth={0}>
          <ListItem.Text primary={name} />
          <Address address={address} networkId={networkId} color="$textSubdued" />
        </YStack>
      }
    >
      <ListItem.IconButton
        icon="Copy3Outline"
        title={formatMessage({ id: ETranslations.global_copy })}
        onPress={() => copyText(address)}
      />
    </ListItem>
  )
}

/**
 * If networks had two entries with the same networkId, the first would be used.
 */
type WalletAddressListProps = { items: readonly ReferredAddress[]; networks: readonly ReferralNetwork[] }

/** All addresses of one referred wallet. */
export const WalletAddressList = ({ items, networks }: WalletAddressListProps) => (
  <ListView
    flex={1}
    data={items}
    ListEmptyComponent={<EmptyData />}
    renderItem={({ item }) => (
      <AddressRow {...item} network={networks.find(({ networkId }) => networkId === item.networkId)} />
    )}
  />
)
