/*
 * Lays out account and network avatars in two rows, so that their sources, sizes and fallbacks can
 * be compared at a glance. It holds no state; what is drawn follows from the constants and the
 * preset networks.
 */
import { Layout } from '@components/gallery/Layout'
import { XStack } from '@components/index'
import { AccountAvatar } from '@kit/components/AccountAvatar/AccountAvatar'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/**
 * The ids serve as React keys in the network row, so each network may stand in that list once.
 * Bitcoin's second avatar, marked as custom, is written after the list and needs no key.
 */
const { zodoradaz, btc, eth, polygon, arbitrum, sol } = presetNetworksMap
const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'

/**
 * The account row goes from an address, through three indexed accounts in different sizes, to two
 * cases without a usable picture: a data URL that holds text and can't be decoded as an image, and
 * no props at all.
 */
export default function AvatarsStory() {
  return (
    <Layout
      componentName="Avatars"
      getFilePath={() => 'packages/kit/src/gallery/stories/Avatars.tsx'}
      elements={[
        {
          title: 'Accounts',
          element: (
            <XStack flexWrap="wrap" gap="$4" alignItems="center">
              <AccountAvatar address={address} />
              <AccountAvatar indexedAccount={{ id: 'hd-1--0' }} networkId={eth.id} />
              <AccountAvatar indexedAccount={{ id: 'hd-1--1' }} networkId={btc.id} size="medium" />
              <AccountAvatar indexedAccount={{ id: 'hd-1--2' }} networkId={sol.id} size="small" />
              <AccountAvatar src="data:,broken" />
              <AccountAvatar />
            </XStack>
          ),
        },
        {
          title: 'Networks',
          element: (
            <XStack flexWrap="wrap" gap="$3" alignItems="center">
              {[zodoradaz, btc, eth, polygon, arbitrum, sol].map(({ id }) => (
                <NetworkAvatar key={id} networkId={id} size="$8" />
              ))}
              <NetworkAvatar networkId={btc.id} size="$8" isCustomNetwork />
            </XStack>
          ),
        },
      ]}
    />
  )
}
