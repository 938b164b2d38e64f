import { ScrollView, Stack, useMedia } from '@components/index'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { AccountSelectorCreateWalletButton } from './AccountSelectorCreateWalletButton'
import { WalletListItem } from './WalletListItem'

type WalletListProps = { wallets: readonly RefilledWallet[]; focusedWallet: RefilledWallet }

/** Beside the accounts of the focused wallet, and above them in the smallest windows. */
export function WalletList({ wallets, focusedWallet }: WalletListProps) {
  const { num } = useAccountSelectorRoute().params
  const actions = useAccountSelectorActions()
  const { xs } = useMedia()
  return (
    <ScrollView horizontal={xs} width={xs ? undefined : 88} flexGrow={0} flexShrink={0} bg="$bgSubdued">
      <Stack flexDirection={xs ? 'row' : 'column'} gap="$1" p="$1.5">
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
      </Stack>
    </ScrollView>
  )
}
