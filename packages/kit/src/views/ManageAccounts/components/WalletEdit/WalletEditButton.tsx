/*
 * Builds the options menu of one wallet and decides which items it offers. The kind of wallet, its
 * mocked and hidden state, the route and the settings each switch items on or off, while the items
 * carry out their own actions. Each item gets the menu's close handler, and those that need a
 * network share the one worked out here.
 */
import { useIntl } from 'react-intl'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { ActionList, Divider, IconButton } from '@components/index'
import { useSelectedAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { canAddHiddenWallet } from '../../hooks/canAddHiddenWallet'
import { useAccountSelectorRoute } from '../../hooks/useAccountSelectorRoute'
import { useAddHiddenWallet } from '../../hooks/useAddHiddenWallet'
import { AddHiddenWalletButton } from './AddHiddenWalletButton'
import { BatchCreateAccountButton } from './BatchCreateAccountButton'
import { DeviceManagementButton } from './DeviceManagementButton'
import { HdWalletBackupButton } from './HdWalletBackupButton'
import { WalletCopyAddressesButton } from './WalletCopyAddressesButton'
import { WalletMoveToTopButton } from './WalletMoveToTopButton'
import { WalletRemoveButton } from './WalletRemoveButton'
import { WalletRenameButton } from './WalletRenameButton'

type WalletEditButtonProps = {
  wallet: RefilledWallet
  /** Of the wallet list. */
  firstWallet: RefilledWallet
}

/** All that can be done with a wallet. Those of single accounts come and go with their accounts. */
export function WalletEditButton({ wallet, firstWallet }: WalletEditButtonProps) {
  const intl = useIntl()
  const { id: walletId, name } = wallet
  // The route may leave editable out, which counts as not editing when canAddHiddenWallet is
  // asked.
  const { num, editable: isEditMode = false } = useAccountSelectorRoute().params
  const [{ showAddHiddenInWalletSidebar }] = useSettingsPersistAtom()
  // Called here and not in the menu item, so the loading state belongs to the button and not to an
  // item whose menu closes on a press.
  const { createHiddenWalletWithDialogConfirm, isLoading } = useAddHiddenWallet()
  // Comes from the account selected in this selector, with a fallback. Batch creation and address
  // copying both get this value, so the two start from the same network.
  const networkId = networkHelpers.toNetworkIdFallback(useSelectedAccount({ num }).selectedAccount)
  // Has to stay below the hooks: React needs the same hooks on each render, even if the wallet
  // passed in changes from an others wallet to another kind.
  if (accountHelpers.isOthersWallet({ walletId })) return null
  const isHidden = accountHelpers.isHwHiddenWallet({ wallet })
  // A missing list and an empty one both give false. A device wallet with 2 hidden wallets that
  // isn't mocked gets two removal items: one for the standard wallet alone, one for the whole
  // device. Once it is mocked, its standard wallet is already gone and only the second remains.
  const hasHiddenWallets = Boolean(wallet.hiddenWallets?.length)
  return (
    <ActionList
      title={name}
      renderItemsAsync={async ({ handleActionListClose: onClose }) => (
        <>
          <WalletRenameButton wallet={wallet} onClose={onClose} />
          {accountHelpers.isHdWallet({ walletId }) && (
            <HdWalletBackupButton wallet={wallet} onClose={onClose} />
          )}
          {accountHelpers.isHwOrQrWallet({ walletId }) && (
            <DeviceManagementButton wallet={wallet} onClose={onClose} />
          )}
          {canAddHiddenWallet({ wallet, isEditMode, showAddHiddenInWalletSidebar }) && (
            <AddHiddenWalletButton
              isLoading={isLoading}
              onClose={onClose}
              onPress={() => createHiddenWalletWithDialogConfirm({ wallet })}
            />
          )}
          {!wallet.isMocked && (
            <>
              <BatchCreateAccountButton
                focusedWalletInfo={{ wallet }}
                activeAccount={{ networkId }}
                onClose={onClose}
              />
              <WalletCopyAddressesButton wallet={wallet} networkId={networkId} onClose={onClose} />
            </>
          )}
          {/* Hidden wallets stand under that of their device. */}
          {!isHidden && <WalletMoveToTopButton wallet={wallet} firstWallet={firstWallet} onClose={onClose} />}
          <Divider mx="$5" my="$2" />
          {hasHiddenWallets && !wallet.isMocked && (
            <WalletRemoveButton wallet={wallet} isRemoveToMocked onClose={onClose} />
          )}
          <WalletRemoveButton wallet={wallet} onClose={onClose} />
        </>
      )}
      renderTrigger={
        <IconButton
          icon="DotHorOutline"
          title={intl.formatMessage({ id: ETranslations.wallet_options }, { name })}
          variant="tertiary"
        />
      }
    />
  )
}
