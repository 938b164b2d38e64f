/*
 * Turns an error into a message, some help beneath it and the buttons of the footer. Both
 * components put the same error through `describeUpdateProblem`: `UpdateProblem` takes the wording
 * and the help from it, `UpdateProblemView` adds the buttons. A final problem looks neutral and
 * has no retry, while others look like errors and can be tried again.
 */
import { useIntl } from 'react-intl'
import { Page, YStack } from '@components/index'
import { DeviceNotFoundDialogContent } from '@kit/components/Hardware/DeviceNotFoundDialogContent'
import type { EDeviceType } from '@shared/enums/deviceType'
import { getErrorText } from '@shared/errors/getErrorText'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { FirmwareUpdateBaseMessageView } from '../parts/FirmwareUpdateBaseMessageView'
import { describeUpdateProblem } from './describeUpdateProblem'
import { EnterBootModeGuide } from './EnterBootModeGuide'
import { ReportedVersions } from '../parts/ReportedVersions'

type Problem = {
  error: unknown
  /**
   * Shown unless the description of the error brings its own title.
   */
  title: ETranslations
  connectId?: string
  /**
   * Matters to the bootloader guide alone, which falls back to the online tutorial without it.
   */
  deviceType?: EDeviceType
}

/** Why it doesn't go on, and what helps. */
export function UpdateProblem({ error, title, connectId, deviceType }: Problem) {
  const { formatMessage } = useIntl()
  // What is described for an error goes before the caller's title and the error's own text. A
  // device that wasn't found has neither, so it keeps both and just gains the connection help.
  const problem = describeUpdateProblem(error)
  const { help, isFinal } = problem
  return (
    <YStack gap="$6">
      <FirmwareUpdateBaseMessageView
        icon={isFinal ? 'InfoCircleOutline' : 'ErrorOutline'}
        tone={isFinal ? 'default' : 'destructive'}
        title={formatMessage({ id: problem.title ?? title })}
        message={problem.message ? formatMessage({ id: problem.message }) : getErrorText(error)}
      />
      {help === 'bootloader' && <EnterBootModeGuide deviceType={deviceType} />}
      {help === 'connection' && <DeviceNotFoundDialogContent connectId={connectId} />}
      {help === 'versions' && <ReportedVersions />}
    </YStack>
  )
}

/** The same, with the way on. */
export function UpdateProblemView({ onRetry, ...props }: Problem & { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  const { elsewhere, isFinal } = describeUpdateProblem(props.error)
  // Text and handler are both undefined when there is no other way to the update. The footer of a
  // final problem has no other button, so such a problem needs an `elsewhere`.
  const elsewhereText = elsewhere && formatMessage({ id: elsewhere.text })
  const goElsewhere = elsewhere && (() => openUrlExternal(elsewhere.url))
  // The other way is the main button when the problem is final. Otherwise retry takes that place
  // and the other way moves to the cancel button, as after a version mismatch.
  return (
    <>
      <UpdateProblem {...props} />
      {isFinal ? (
        <Page.Footer onConfirmText={elsewhereText} onConfirm={goElsewhere} />
      ) : (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.global_retry })}
          onConfirm={onRetry}
          onCancelText={elsewhereText}
          onCancel={goElsewhere}
        />
      )}
    </>
  )
}
