/*
 * Shows the shared FiatCryptoPage set to selling, under the title for cashing out.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { FiatCryptoPage } from '../components/FiatCryptoPage'

export default function SellPage() {
  const { formatMessage } = useIntl()
  return <FiatCryptoPage type="sell" title={formatMessage({ id: ETranslations.global_cash_out })} />
}
