/*
 * Shows the shared FiatCryptoPage set to buying, under the title for buying.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { FiatCryptoPage } from '../components/FiatCryptoPage'

export default function BuyPage() {
  const { formatMessage } = useIntl()
  return <FiatCryptoPage type="buy" title={formatMessage({ id: ETranslations.global_buy })} />
}
