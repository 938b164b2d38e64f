import { useIntl } from 'react-intl'
import { ListView, useClipboard, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralNetwork, ReferredAddress } from '@shared/types/referral'
import { EmptyData } from './EmptyData'

type WalletAddressListProps = { items: readonly ReferredAddress[]; networks: readonly ReferralNetwork[] }

/** All addresses of one referred wallet. */
export function WalletAddressList({ items, networks }: WalletAddressListProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  return (
    <ListView
      flex={1}
      data={items}
      ListEmptyComponent={<EmptyData />}
      renderItem={({ item: { address, networkId } }) => {
        const { name, logoURI } = networks.find((network) => network.networkId === networkId) ?? {}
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
      }}
    />
  )
}
