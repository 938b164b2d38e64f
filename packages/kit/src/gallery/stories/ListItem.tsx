import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Switch, XStack, YStack, type SwitchProps } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const nothing = () => undefined

function SwitchDemo(props: SwitchProps) {
  const [value, setValue] = useState(false)
  return <Switch value={value} onChange={() => setValue(!value)} {...props} />
}

const Rows = () => (
  <YStack mx={-20}>
    <ListItem icon="LockOutline" title="Password" drillIn onPress={nothing} />
    <ListItem icon="GlobusOutline" title="Language" drillIn onPress={nothing}>
      <ListItem.Text align="right" primary="English" primaryTextProps={{ color: '$textSubdued' }} />
    </ListItem>
    <ListItem icon="EyeOffOutline" title="Hide values" subtitle="On all pages">
      <SwitchDemo aria-label="Hide values" />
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
    <ListItem avatarProps={{ src: '', circular: true }} title="Without a picture" disabled onPress={nothing}>
      <ListItem.IconButton icon="DotHorOutline" title="More" />
    </ListItem>
  </YStack>
)

export default function ListItemGallery() {
  return (
    <Layout
      componentName="ListItem"
      getFilePath={() => 'packages/kit/src/gallery/stories/ListItem.tsx'}
      elements={[
        { title: 'Rows', element: Rows },
        {
          title: 'Switch',
          element: (
            <XStack gap="$4" alignItems="center">
              <SwitchDemo aria-label="Large" />
              <SwitchDemo aria-label="Small" size="small" />
              <Switch isUncontrolled defaultChecked aria-label="Uncontrolled" />
              <SwitchDemo aria-label="Off" value disabled size="small" />
            </XStack>
          ),
        },
        {
          title: 'InfoItem',
          element: (
            <InfoItemGroup mx={-20}>
              <InfoItem label="To" renderContent={address} showCopy description="Wallet 1 / Account 2" />
              <InfoItem compactAll label="Network" renderContent="Ethereum" />
              <InfoItem
                compactAll
                label="Fee"
                renderContent={<Currency size="$bodyMdMedium">{1.5}</Currency>}
              />
            </InfoItemGroup>
          ),
        },
      ]}
    />
  )
}
