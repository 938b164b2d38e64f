/*
 * Shows the wallets as a strip to choose from, with the button for a new wallet at its end. A
 * press doesn't set the focus locally: it updates the selector's state under num, and the new
 * focus comes back through the focusedWallet prop. Hidden wallets are grouped with the wallet that
 * holds them.
 */
import { useSettingsPersistAtom } from '@background/states/atoms'
import { ScrollView, Stack, useMedia } from '@components/index'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { canAddHiddenWallet } from '../../hooks/canAddHiddenWallet'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { AccountSelectorCreateWalletButton } from './AccountSelectorCreateWalletButton'
import { AddHiddenWalletItem } from './AddHiddenWalletItem'
import { WalletListItem } from './WalletListItem'

type WalletListProps = { wallets: readonly RefilledWallet[]; focusedWallet: RefilledWallet }

/** Beside the accounts of the focused wallet, and above them in the smallest windows. */
export function WalletList({ wallets, focusedWallet }: WalletListProps) {
  const { num, editable: isEditMode = false } = useAccountSelectorRoute().params
  const [{ showAddHiddenInWalletSidebar }] = useSettingsPersistAtom()
  const actions = useAccountSelectorActions()
  const { xs } = useMedia()
  // Has to agree with the scroll direction: a row scrolls sideways, a column up and down.
  const flexDirection = xs ? 'row' : 'column'

  // Serves top-level and hidden wallets alike, so a hidden one can take the focus by its own id.
  const renderWallet = (wallet: RefilledWallet) => (
    <WalletListItem
      key={wallet.id}
      wallet={wallet}
      isFocused={wallet.id === focusedWallet.id}
      onPress={() => actions.current.updateSelectedAccountFocusedWallet({ num, focusedWallet: wallet.id })}
    />
  )
  return (
    <ScrollView horizontal={xs} width={xs ? undefined : 88} flexGrow={0} flexShrink={0} bg="$bgSubdued">
      <Stack flexDirection={flexDirection} gap="$1" p="$1.5">
        {wallets.map((wallet) => {
          const canAddHidden = canAddHiddenWallet({ wallet, isEditMode, showAddHiddenInWalletSidebar })
          // A group is drawn only if it would hold more than the wallet. One with 2 hidden wallets
          // and the plus makes a group of 4, while one with neither stands alone.
          if (!canAddHidden && !wallet.hiddenWallets?.length) return renderWallet(wallet)
          return (
            <Stack key={wallet.id} flexDirection={flexDirection} gap="$1" borderRadius="$3" bg="$bgStrong">
              {renderWallet(wallet)}
              {wallet.hiddenWallets?.map(renderWallet)}
              {canAddHidden && <AddHiddenWalletItem wallet={wallet} />}
            </Stack>
          )
        })}
        <AccountSelectorCreateWalletButton />
      </Stack>
    </ScrollView>
  )
}
