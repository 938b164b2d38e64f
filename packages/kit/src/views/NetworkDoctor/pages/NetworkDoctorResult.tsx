/*
 * Shows progress while a diagnosis has neither result nor error, then the report or an error
 * notice, with a button to run it again. The state lives in a shared atom that this page only
 * reads; the background service is called to start another run and when the page unmounts.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useNetworkDoctorStateAtom } from '@background/states/atoms'
import { Empty, Page } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DiagnosisProgress } from '../components/DiagnosisProgress'
import { DiagnosisReport } from '../components/DiagnosisReport'

/** Follows a diagnosis of the network and shows what it found. It goes on without the page. */
export default function NetworkDoctorResult() {
  const { formatMessage } = useIntl()
  const [{ progress, result, error }] = useNetworkDoctorStateAtom()
  const { serviceNetworkDoctor } = backgroundApiProxy
  // Either outcome ends the progress view and brings up the footer, so a new run can't be started
  // from here while one is still without an outcome.
  const isOver = Boolean(result ?? error)
  return (
    <Page scrollEnabled onUnmounted={() => void serviceNetworkDoctor.settleNetworkDiagnostics()}>
      <Page.Header title={formatMessage({ id: ETranslations.global_network_doctor_title })} />
      <Page.Body px="$5" pb="$5" flexGrow={1}>
        {result && <DiagnosisReport report={result} />}
        {error && (
          <Empty
            flex={1}
            icon="ErrorOutline"
            title={formatMessage({ id: ETranslations.global_an_error_occurred })}
          />
        )}
        {!isOver && <DiagnosisProgress progress={progress} />}
      </Page.Body>
      {isOver && (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.global_network_doctor_check_again })}
          onConfirm={() => void serviceNetworkDoctor.runNetworkDiagnostics()}
        />
      )}
    </Page>
  )
}
