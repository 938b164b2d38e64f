import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useBackUpWallet } from './useBackUpWallet'

/** Says that a wallet isn't backed up, and leads to its backup. */
export function WalletBackupAlert({ walletId, ...props }: AlertProps & { walletId: string }) {
  const intl = useIntl()
  const { handleBackUpByPhrase } = useBackUpWallet({ walletId })
  return (
    <Alert
      type="warning"
      title={intl.formatMessage({ id: ETranslations.wallet_not_backed_up })}
      action={{
        primary: intl.formatMessage({ id: ETranslations.global_backup }),
        onPrimaryPress: handleBackUpByPhrase,
      }}
      {...props}
    />
  )
}
