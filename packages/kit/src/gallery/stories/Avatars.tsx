import { SizableText, XStack, YStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { LetterAvatar } from '@kit/components/LetterAvatar/LetterAvatar'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { Token } from '@kit/components/Token/Token'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { walletAvatars } from '@shared/constants/walletAvatars'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const { zodoradaz, btc, eth, polygon, arbitrum, sol } = presetNetworksMap
const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const sizes = ['xs', 'sm', 'md', 'lg', 'xl'] as const

export default function AvatarsStory() {
  return (
    <YStack gap="$5">
      <XStack flexWrap="wrap" gap="$4">
        {walletAvatars.map((img) => (
          <YStack key={img} alignItems="center" gap="$1" width="$16">
            <WalletAvatar img={img} size="$14" />
            <SizableText size="$bodySm" color="$textSubdued">
              {img}
            </SizableText>
          </YStack>
        ))}
      </XStack>
      <XStack gap="$3" alignItems="center">
        <WalletAvatar img="othersImported" />
        <WalletAvatar img="othersWatching" />
        <WalletAvatar img="othersExternal" />
        <WalletAvatar img="unknown" status="connected" />
        <WalletAvatar img="pig" size="small" />
      </XStack>
      <XStack gap="$4" alignItems="center">
        <AccountAvatar address={address} />
        <AccountAvatar indexedAccount={{ id: 'hd-1--0' }} networkId={eth.id} />
        <AccountAvatar indexedAccount={{ id: 'hd-1--1' }} networkId={btc.id} size="medium" />
        <AccountAvatar indexedAccount={{ id: 'hd-1--2' }} networkId={sol.id} size="small" />
        <AccountAvatar src="data:,broken" />
        <AccountAvatar />
      </XStack>
      <XStack gap="$3" alignItems="center">
        {[zodoradaz, btc, eth, polygon, arbitrum, sol].map(({ id }) => (
          <NetworkAvatar key={id} networkId={id} size="$8" />
        ))}
        <NetworkAvatar networkId={btc.id} size="$8" isCustomNetwork />
        <LetterAvatar letter="a" size="$5" />
      </XStack>
      <XStack gap="$3" alignItems="center">
        {sizes.map((size) => (
          <Token key={size} size={size} symbol="ETH" networkId={arbitrum.id} showNetworkIcon />
        ))}
        <Token />
        <Token isNFT />
      </XStack>
    </YStack>
  )
}
