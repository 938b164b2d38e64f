/*
 * Warns that a payout address is missing and leads to the page where one can be entered. The
 * summary decides: the alert needs a payout without an address and at least one enabled network.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { useNavigateToEditAddress } from '../../hooks/useNavigateToPages'

/** Says why nothing is paid out. Draws nothing once there is an address. */
export function MissingAddress() {
  const { formatMessage } = useIntl()
  const openEditAddress = useNavigateToEditAddress()
  // Read again on focus, so that an address added meanwhile takes the warning away.
  const { result: summary } = usePromiseResult(
    () => backgroundApiProxy.serviceReferralCode.getSummaryInfo(),
    [],
    { undefinedResultIfError: true, revalidateOnFocus: true, revalidateOnReconnect: true },
  )
  // Without a summary the networks are empty, so nothing is drawn while it is unknown.
  const { address, enabledNetworks } = summary?.payout ?? { enabledNetworks: [] }
  if (address || enabledNetworks.length === 0) return null
  return (
    <Alert
      mx="$5"
      my="$3"
      type="warning"
      icon="ErrorOutline"
      title={formatMessage({ id: ETranslations.referral_no_payout_address })}
      action={{
        primary: formatMessage({ id: ETranslations.referral_add_payout_address }),
        onPrimaryPress: () => openEditAddress({ enabledNetworks }),
      }}
    />
  )
}
