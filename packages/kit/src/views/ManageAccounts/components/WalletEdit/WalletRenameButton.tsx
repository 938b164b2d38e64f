/*
 * Provides the menu item that opens the rename dialog for a wallet. It hands over the current
 * name, the key under which the name's history is kept, and a callback that saves the new name
 * through the background service.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { showRenameDialog } from '../showRenameDialog'

export function WalletRenameButton({ wallet, onClose }: { wallet: RefilledWallet; onClose: () => void }) {
  const intl = useIntl()
  const { id: walletId } = wallet
  return (
    <ActionList.Item
      icon="PencilOutline"
      label={intl.formatMessage({ id: ETranslations.wallet_rename })}
      onClose={onClose}
      onPress={() =>
        showRenameDialog({
          name: wallet.name,
          nameHistoryInfo: {
            entityId: walletId,
            entityType: EChangeHistoryEntityType.Wallet,
            contentType: EChangeHistoryContentType.Name,
          },
          // Sends the name without an avatar and asks for a check for duplicates. The promise is
          // returned, so the dialog can tell how the saving went.
          rename: (name) =>
            backgroundApiProxy.serviceAccount.setWalletNameAndAvatar({
              walletId,
              name,
              shouldCheckDuplicate: true,
            }),
        })
      }
    />
  )
}
