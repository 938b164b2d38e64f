import { useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Icon, Progress, SizableText, useDialogInstance, YStack } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { getErrorText } from '@shared/errors/getErrorText'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

export type ProcessingDialogContentProps = {
  /** Of the page that started the accounts: when they are made, it has nothing more to do. */
  navigation: Pick<AppNavigation, 'pop'>
  /** Where an account is made on many networks, it counts once. */
  allNetworkInfo?: { accountCount: number }
  /** Without saying how many accounts are new. */
  closeAfterDone?: boolean
  /** The caller tells what went wrong. */
  closeAfterError?: boolean
  renderProgressContent?: (progress: { progressCurrent: number }) => ReactNode
}

/** The end is seen for a moment. */
const pauseAfterDoneMs = 500

const none = { progressCurrent: 0, progressTotal: 0, createdCount: 0 }

/** Follows the accounts that the background makes one after the other. */
export function ProcessingDialogContent({
  navigation,
  allNetworkInfo,
  closeAfterDone = false,
  closeAfterError = false,
  renderProgressContent,
}: ProcessingDialogContentProps) {
  const { formatMessage } = useIntl()
  const { close } = useDialogInstance()
  const [progress, setProgress] =
    useState<Omit<AppEventPayloads[EAppEventBusNames.BatchCreateAccount], 'totalCount'>>(none)
  const { progressCurrent, progressTotal, createdCount, error } = progress
  const isDone = !error && progressTotal > 0 && progressCurrent >= progressTotal

  const needsTelling = (failure: unknown) => !closeAfterError && !isCancelledByUser(failure)
  useAppEvent(EAppEventBusNames.BatchCreateAccount, (next) => {
    // One failure may be told twice, the second time without what was made until then.
    if (error) return
    setProgress(next)
    if (next.error && !needsTelling(next.error)) void close()
    if (!next.error && closeAfterDone && next.progressCurrent >= next.progressTotal) {
      setTimeout(() => void close(), pauseAfterDoneMs)
    }
  })

  if ((isDone && !closeAfterDone) || (error && needsTelling(error))) {
    return (
      <YStack alignItems="center" gap="$2" py="$2" aria-live="polite">
        <Icon
          name={error ? 'ErrorOutline' : 'CheckRadioSolid'}
          size="$10"
          color={error ? '$iconCritical' : '$iconSuccess'}
        />
        <SizableText size="$bodyLgMedium" textAlign="center">
          {error
            ? getErrorText(error)
            : formatMessage(
                { id: ETranslations.global_number_accounts },
                { number: allNetworkInfo?.accountCount ?? createdCount },
              )}
        </SizableText>
        <Dialog.Footer
          showCancelButton={false}
          onConfirmText={formatMessage({
            id: error ? ETranslations.global_close : ETranslations.global_done,
          })}
          onConfirm={() => {
            if (!error) navigation.pop()
          }}
        />
      </YStack>
    )
  }
  return (
    <YStack gap="$4" py="$2">
      {renderProgressContent?.({ progressCurrent }) ?? (
        <SizableText size="$bodyLg" textAlign="center">
          {formatMessage({ id: ETranslations.global_processing })} {progressCurrent}/{progressTotal}
        </SizableText>
      )}
      <Progress size="medium" value={(progressCurrent / Math.max(1, progressTotal)) * 100} />
    </YStack>
  )
}
