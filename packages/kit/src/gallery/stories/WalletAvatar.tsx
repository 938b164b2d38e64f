/*
 * Renders the wallet avatar in three groups to compare by eye: one made-up wallet at several sizes
 * and with a status, the pictures of `walletAvatars` with their names beneath, and the pictures
 * for wallets of single accounts. The first group mostly passes a whole `wallet`, while the other
 * two pass `img` and so need no wallet at all.
 */
import { Layout } from '@components/gallery/Layout'
import { SizableText, XStack, YStack } from '@components/index'
import { getWalletPicture } from '@kit/components/WalletAvatar/getWalletPicture'
import { WalletAvatar, type AvatarWallet } from '@kit/components/WalletAvatar/WalletAvatar'
import { walletAvatars } from '@shared/constants/walletAvatars'
import type { DBWallet } from '@shared/types/dbWallet'

/**
 * The intersection type makes one object satisfy both the database's shape and the avatar's. The
 * picture is given twice by the same key, resolved in `avatar` and by name in `avatarInfo`, so
 * change the two together.
 */
const wallet: DBWallet & AvatarWallet = {
  id: 'hd-2',
  name: 'wallet 124',
  avatar: getWalletPicture('pig'),
  type: 'hd',
  backuped: false,
  nextIds: { hiddenWalletNum: 1, accountGlobalNum: 1, accountHdIndex: 0 },
  accounts: [],
  walletNo: 0,
  avatarInfo: { img: 'pig' },
}

/** The wallet avatar's story. */
export default function ToastGallery() {
  // Names from `walletAvatars` serve as React keys, so that list must not hold a name twice.
  return (
    <Layout
      componentName="WalletAvatar"
      getFilePath={() => 'packages/kit/src/gallery/stories/WalletAvatar.tsx'}
      elements={[
        {
          title: 'Default',
          element: (
            <YStack gap="$2">
              <WalletAvatar wallet={wallet} size="$20" />
              <WalletAvatar img="panda" />
              <WalletAvatar img="panda" />
              <WalletAvatar wallet={wallet} />
              <WalletAvatar wallet={wallet} status="connected" />
              <WalletAvatar wallet={wallet} size="small" />
            </YStack>
          ),
        },
        {
          title: 'Pictures',
          element: (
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
          ),
        },
        {
          title: 'Wallets of single accounts',
          element: (
            <XStack gap="$3">
              <WalletAvatar img="othersImported" />
              <WalletAvatar img="othersWatching" />
              <WalletAvatar img="othersExternal" />
              <WalletAvatar img="unknown" />
            </XStack>
          ),
        },
      ]}
    />
  )
}
