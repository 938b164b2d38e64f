/*
 * Wraps a menu item in WalletBackupActions, which takes the wallet and the onClose callback. The
 * item has no press handler of its own, so what a press does is up to the wrapper.
 */
import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import { WalletBackupActions } from '@kit/components/WalletBackup'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Opens the ways to back the wallet up. */
export function HdWalletBackupButton({ wallet, onClose }: { wallet: RefilledWallet; onClose: () => void }) {
  const intl = useIntl()
  return (
    <WalletBackupActions wallet={wallet} onClose={onClose}>
      <ActionList.Item
        testID="AccountSelector-WalletOption-Backup"
        icon="Shield2CheckOutline"
        label={intl.formatMessage({ id: ETranslations.global_backup })}
      />
    </WalletBackupActions>
  )
}
