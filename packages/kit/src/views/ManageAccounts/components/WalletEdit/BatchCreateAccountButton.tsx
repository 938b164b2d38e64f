/*
 * Provides the menu item that opens the batch account preview for one wallet. A press starts two
 * background calls, one after the other, and the modal opens with the wallet id and a network once
 * both are done. An empty wallet id makes the press do nothing.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ActionList } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EAccountManagerStacksRoutes, EModalRoutes } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type BatchCreateAccountButtonProps = {
  /**
   * The id is all that is read, so callers may pass a full wallet or an object with just that
   * field.
   */
  focusedWalletInfo: { wallet: Pick<RefilledWallet, 'id'> }
  /** Its network comes first. */
  activeAccount: { networkId?: string }
  onClose: () => void
}

/** Leads to the accounts that the wallet has and to those that it could have. */
export function BatchCreateAccountButton({
  focusedWalletInfo,
  activeAccount,
  onClose,
}: BatchCreateAccountButtonProps) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const { id: walletId } = focusedWalletInfo.wallet
  // The order matters: the missing metadata is generated before the batch is prepared, and the
  // modal comes last. If either call rejects, the modal doesn't open, and tryWithToast deals with
  // the error.
  const open = async () => {
    const { serviceAccount, serviceBatchCreateAccount } = backgroundApiProxy
    await serviceAccount.generateWalletsMissingMetaWithUserInteraction({ walletId })
    await serviceBatchCreateAccount.prepareBatchCreate()
    navigation.pushModal(EModalRoutes.AccountManagerStacks, {
      screen: EAccountManagerStacksRoutes.BatchCreateAccountPreview,
      params: { walletId, networkId: networkHelpers.toNetworkIdFallback(activeAccount) },
    })
  }
  return (
    <ActionList.Item
      testID="batch-create-account-button-trigger"
      icon="ChecklistOutline"
      label={intl.formatMessage({ id: ETranslations.global_manage_accounts })}
      onClose={onClose}
      onPress={() => {
        // The list of options doesn't wait for a password or a device.
        if (walletId) void tryWithToast(open)
      }}
    />
  )
}
