/*
 * Shows the plus that starts adding a hidden wallet to the given one. Each rendered item calls
 * useAddHiddenWallet for itself and takes its handler and loading flag from there. Whether the
 * plus appears at all is decided by WalletList.
 */
import { useIntl } from 'react-intl'
import { IconButton, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAddHiddenWallet } from '../../hooks/useAddHiddenWallet'

/** Stands under the wallets of a device. */
export function AddHiddenWalletItem({ wallet }: { wallet: RefilledWallet }) {
  const intl = useIntl()
  const { createHiddenWalletWithDialogConfirm, isLoading } = useAddHiddenWallet()
  return (
    <YStack alignItems="center" justifyContent="center" p="$1">
      <IconButton
        testID="add-hidden-wallet"
        icon="PlusSmallOutline"
        title={intl.formatMessage({ id: ETranslations.global_add_hidden_wallet })}
        variant="tertiary"
        loading={isLoading}
        onPress={() => createHiddenWalletWithDialogConfirm({ wallet })}
      />
    </YStack>
  )
}
