import { Switch, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const nothing = () => undefined

export default function ListItemStory() {
  return (
    <YStack mx={-20} gap="$4">
      <YStack>
        <ListItem icon="LockOutline" title="Password" drillIn onPress={nothing} />
        <ListItem icon="GlobusOutline" title="Language" drillIn onPress={nothing}>
          <ListItem.Text align="right" primary="English" primaryTextProps={{ color: '$textSubdued' }} />
        </ListItem>
        <ListItem icon="EyeOffOutline" title="Hide values" subtitle="On all pages">
          <Switch value onChange={nothing} />
        </ListItem>
        <ListItem.Separator my="$2" />
        <ListItem
          renderAvatar={<NetworkAvatar networkId={presetNetworksMap.eth.id} size="$10" />}
          title="Ethereum"
          titleMatch={{ indices: [[0, 4]] }}
          checkMark
          onPress={nothing}
        />
        <ListItem
          renderAvatar={<WalletAvatar img="fox" />}
          title="Wallet 1"
          subtitle="Last opened yesterday"
          isLoading
          drillIn
        />
        <ListItem
          avatarProps={{ src: '', circular: true }}
          title="Without a picture"
          disabled
          onPress={nothing}
        >
          <ListItem.IconButton icon="DotHorOutline" title="More" />
        </ListItem>
      </YStack>
      <InfoItemGroup>
        <InfoItem label="To" renderContent={address} showCopy description="Wallet 1 / Account 2" />
        <InfoItem compactAll label="Network" renderContent="Ethereum" />
        <InfoItem compactAll label="Fee" renderContent={<Currency size="$bodyMdMedium">{1.5}</Currency>} />
      </InfoItemGroup>
    </YStack>
  )
}
