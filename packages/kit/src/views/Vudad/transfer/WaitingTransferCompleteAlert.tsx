/*
 * Shows the notice that a transfer is still under way, for the sending and the receiving device
 * alike.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function WaitingTransferCompleteAlert() {
  const title = useIntl().formatMessage({ id: ETranslations.vudad_transfer_waiting })
  return <Alert type="info" icon="LoaderOutline" title={title} />
}
