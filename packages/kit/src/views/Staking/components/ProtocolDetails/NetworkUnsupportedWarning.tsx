/*
 * Shows a warning with the network's name in its title. The name is looked up by id and is an
 * empty string while the network isn't found, so the alert is drawn either way.
 */
import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { ETranslations } from '@shared/locale/ETranslations'

/** The wallet has no accounts on a product's network. */
export function NetworkUnsupportedWarning({ networkId }: { networkId: string }) {
  const { formatMessage } = useIntl()
  const network = useNetwork({ networkId })?.name ?? ''
  return (
    <Alert
      type="warning"
      title={formatMessage({ id: ETranslations.wallet_unsupported_network_title }, { network })}
      description={formatMessage({ id: ETranslations.wallet_unsupported_network_desc })}
    />
  )
}
