import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { showWalletRemoveDialog } from './showWalletRemoveDialog'

export function WalletRemoveButton({ wallet, onClose }: { wallet: RefilledWallet; onClose: () => void }) {
  const intl = useIntl()
  return (
    <ActionList.Item
      destructive
      icon="EjectOutline"
      label={intl.formatMessage({ id: ETranslations.remove_wallet })}
      onClose={onClose}
      onPress={() => showWalletRemoveDialog({ wallet })}
    />
  )
}
