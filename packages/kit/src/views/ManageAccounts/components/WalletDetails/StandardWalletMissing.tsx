/*
 * Shows an empty state with one button that adds the standard wallet, which WalletDetails puts in
 * place of the account list for a mocked wallet. Handler and loading flag both come from
 * useAddStandardWallet, so the button follows the progress which that hook reports.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { useAddStandardWallet } from '../../hooks/useAddStandardWallet'

/** Of a device whose hidden wallets alone are in the app. */
export function StandardWalletMissing({ wallet }: { wallet: RefilledWallet }) {
  const intl = useIntl()
  const { addStandardWallet, isLoading } = useAddStandardWallet(wallet)
  return (
    <Empty
      icon="WalletCryptoOutline"
      title={intl.formatMessage({ id: ETranslations.wallet_standard_missing })}
      buttonProps={{
        children: intl.formatMessage({
          id: ETranslations.create_qr_based_hidden_wallet_create_standard_wallet_title,
        }),
        loading: isLoading,
        onPress: addStandardWallet,
      }}
    />
  )
}
