/*
 * Draws the four steps of an update, from the download to the check of the package, each with a
 * mark and a line of text. The persisted update status and error text are the input;
 * `getStepStatus` turns the one status into a state for each row by comparing positions. Rows with
 * verification texts go through `VerificationText`, the two download rows through `DownloadText`.
 * The component only reads the state and starts nothing itself.
 */
import { useIntl } from 'react-intl'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { EStepItemStatus, SizableText, XStack, YStack, type ColorToken } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { StepMark } from '@kit/components/StepMark/StepMark'
import { useDownloadProgress } from '@kit/utils/appUpdate/useDownloadProgress'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { getStepStatus } from './updateSteps'

const { Done, Failed, Loading } = EStepItemStatus

type Verification = Record<'done' | 'failed' | 'waiting', ETranslations>
/**
 * Having `verification` or not decides which of the two text components a row gets.
 */
type Step = { title: ETranslations; verification?: Verification }

/**
 * The order is binding: an index here is the position that `updateSteps` assigns to a status. With
 * `verifyASC`, position 2, rows 0 and 1 are done, row 2 is loading and row 3 inactive. A step
 * moved or added here needs the same change there.
 */
const steps: readonly Step[] = [
  { title: ETranslations.update_step_download },
  { title: ETranslations.update_step_signature },
  {
    title: ETranslations.update_step_verify_signature,
    verification: {
      done: ETranslations.update_verify_asc_success_desc,
      failed: ETranslations.update_signature_verification_failed_alert_text,
      waiting: ETranslations.update_verify_asc_desc,
    },
  },
  {
    title: ETranslations.update_step_verify_package,
    verification: {
      done: ETranslations.update_verify_package_success_desc,
      failed: ETranslations.update_installation_not_safe_alert_text,
      waiting: ETranslations.update_verify_package_desc,
    },
  },
]

type DescriptionProps = { status: EStepItemStatus; errorText?: string }

/**
 * Picks one text and one colour from the status. Done and failed have their own; loading and
 * inactive share the waiting text, so a step that hasn't begun already explains what it will do.
 */
function VerificationText({
  verification,
  status,
  errorText,
}: DescriptionProps & { verification: Verification }) {
  const { formatMessage } = useIntl()
  const reason = ETranslations.update_installation_package_possibly_compromised
  // The stored error text is compared with a translation id, not with a translated sentence, so
  // the match holds in every language. This one reason gets a help text with a link in place of
  // the plain failure line, and is put into it already translated.
  if (status === Failed && errorText === reason) {
    return (
      <HyperlinkText
        size="$bodyMd"
        color="$textCritical"
        translationId={ETranslations.update_retrying_fails_help_text}
        values={{ reason: formatMessage({ id: reason }) }}
      />
    )
  }
  const [id, color]: [ETranslations, ColorToken] =
    status === Done
      ? [verification.done, '$textSuccess']
      : status === Failed
        ? [verification.failed, '$textCritical']
        : [verification.waiting, '$textSubdued']
  return (
    <SizableText size="$bodyMd" color={color}>
      {formatMessage({ id })}
    </SizableText>
  )
}

/**
 * Gives `false`, which React draws as nothing, unless the step failed. An error text from which no
 * key can be read falls back to the general internal error.
 */
const DownloadText = ({ status, errorText }: DescriptionProps) =>
  status === Failed && (
    <HyperlinkText
      size="$bodyMd"
      color="$textCritical"
      // Also what the phone's updater says of it, in its own words.
      translationId={readErrorFields({ key: errorText }).key ?? ETranslations.send_engine_internal_error}
    />
  )

/** The way from an offer to a package that may be installed, and how far it has come. */
export function UpdateStepList() {
  const { formatMessage } = useIntl()
  const [{ status, errorText }] = useAppUpdatePersistAtom()
  const progress = useDownloadProgress()
  return (
    <YStack role="list" gap="$6">
      {steps.map(({ title, verification }, step) => {
        // At most one row can be failed or loading, namely the one whose index equals the position
        // of the status.
        const stepStatus = getStepStatus({ step, status })
        // All rows get the same error text. That does no harm, as the text components look at it
        // only when their own step has failed.
        const description = { status: stepStatus, errorText }
        return (
          <XStack key={title} role="listitem" gap="$3">
            <StepMark status={stepStatus} />
            <YStack flex={1} gap="$1">
              <XStack justifyContent="space-between" gap="$3">
                <SizableText flexShrink={1} size="$bodyLgMedium">
                  {formatMessage({ id: title })}
                </SizableText>
                {step === 0 && stepStatus === Loading && (
                  <SizableText size="$bodyLg" color="$textSubdued" fontVariant="tabular-nums">
                    {progress}%
                  </SizableText>
                )}
              </XStack>
              {verification ? (
                <VerificationText verification={verification} {...description} />
              ) : (
                <DownloadText {...description} />
              )}
            </YStack>
          </XStack>
        )
      })}
    </YStack>
  )
}
