/*
 * Shows an alert while the internet can't be reached, with a button that starts a network check or
 * returns to the one at hand. The label and the press both go by the same shared state of the
 * check.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useNetworkDoctorStateAtom } from '@background/states/atoms'
import { Alert, useNetInfo } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalNetworkDoctorPages, EModalRoutes } from '@shared/routes'

/** Leads to a check of the network, which shows its progress here when the user has left it. */
export function NetworkAlert() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { isInternetReachable } = useNetInfo()
  const [{ status, progress, result }] = useNetworkDoctorStateAtom()
  if (isInternetReachable) return null

  const describeCheck = () => {
    // A share of 41.6 reads as 42%. A run that has no progress yet falls through to the plain
    // label.
    if (status === 'running' && progress) return `${Math.round(progress.percentage)}%`
    if (status === 'completed' && result) return '100%'
    return formatMessage({ id: ETranslations.global_check })
  }
  const openCheck = () => {
    // A check that is running or completed is not started again. Any other status starts one
    // without waiting for it, so the page opens at once.
    if (status !== 'running' && status !== 'completed') {
      void backgroundApiProxy.serviceNetworkDoctor.runNetworkDiagnostics()
    }
    navigation.pushModal(EModalRoutes.NetworkDoctorModal, {
      screen: EModalNetworkDoctorPages.NetworkDoctorResult,
    })
  }
  return (
    <Alert
      type="critical"
      icon="CloudOffOutline"
      fullBleed
      title={formatMessage({ id: ETranslations.feedback_you_are_offline })}
      action={{ primary: describeCheck(), onPrimaryPress: openCheck }}
    />
  )
}
