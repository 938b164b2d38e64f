/*
 * Stacks the top of the home page for the active account of selector 0. A wallet that is not
 * backed up gets the prompt to do so in place of the wallet actions, so the two are never seen
 * together.
 */
import { YStack } from '@components/index'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector'
import { NotBackedUpEmpty } from '@kit/components/WalletBackup/NotBackedUpEmpty'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { WalletBanners } from '../banners/WalletBanners'
import { WalletActions } from '../walletActions/WalletActions'
import { HomeOverviewContainer } from './HomeOverviewContainer'
import { OtherAccountsNote } from './OtherAccountsNote'

export function HomeHeaderContainer() {
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <YStack gap="$5" px="$5" pt="$3" pb="$5">
      <HomeOverviewContainer />
      {isWalletNotBackedUp(wallet) ? <NotBackedUpEmpty /> : <WalletActions />}
      <OtherAccountsNote />
      <WalletBanners />
    </YStack>
  )
}
