import { ScrollView, YStack } from '@components/index'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { AccountSelectorCreateWalletButton } from './AccountSelectorCreateWalletButton'
import { WalletListItem } from './WalletListItem'

type WalletListProps = { wallets: readonly RefilledWallet[]; focusedWallet: RefilledWallet }

/** Beside the accounts of the focused wallet. */
export function WalletList({ wallets, focusedWallet }: WalletListProps) {
  const { num } = useAccountSelectorRoute().params
  const actions = useAccountSelectorActions()
  return (
    <ScrollView width={88} flexGrow={0} flexShrink={0} bg="$bgSubdued">
      <YStack gap="$1" p="$1.5">
        {wallets.map((wallet) => (
          <WalletListItem
            key={wallet.id}
            wallet={wallet}
            isFocused={wallet === focusedWallet}
            onPress={() =>
              actions.current.updateSelectedAccountFocusedWallet({ num, focusedWallet: wallet.id })
            }
          />
        ))}
        <AccountSelectorCreateWalletButton />
      </YStack>
    </ScrollView>
  )
}
