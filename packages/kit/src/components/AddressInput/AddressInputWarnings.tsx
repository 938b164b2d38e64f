import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** What speaks against a recipient that could be used. */
export function AddressInputWarnings({ queryResult }: { queryResult?: AddressQueryResult }) {
  const { formatMessage } = useIntl()
  if (!queryResult?.isScam) return null
  return (
    <Alert type="critical" icon="ErrorSolid" title={formatMessage({ id: ETranslations.send_address_scam })} />
  )
}
