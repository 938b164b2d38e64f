/*
 * Starts the migration as soon as the page is mounted and shows its progress until it ends. The
 * progress comes from the shared migration atom, while the promise of startV4MigrationFlow decides
 * the outcome: success replaces this page with the done page, and failure stores the error and
 * shows a retry. Leaving is prevented while the migration runs and allowed again after a failure.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useV4migrationAtom } from '@background/states/atoms'
import { Empty, Page, Progress, SizableText, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'
import { V4MigrationLogCopyHeaderRight } from '../components/V4MigrationLogCopy'
import { V4MigrationModalPage } from '../components/V4MigrationModalPage'
import { useCloseWithoutRun } from '../hooks/useCloseWithoutRun'
import { EModalExitPreventMode } from '../hooks/useV4MigrationExitPrevent'

/** Moves the wallets, and shows how far it is. */
export default function V4MigrationProcess() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesParamList>()
  const [{ progress }] = useV4migrationAtom()
  const [error, setError] = useState<unknown>()
  // Derived from the error alone, so clearing the error is enough to return to the progress view
  // and to lock the exit again.
  const isFailed = error !== undefined
  useCloseWithoutRun()

  // The failure handler is the second argument of then, so it receives only rejections of the
  // migration and not an error thrown while navigating. Using replace takes this page off the
  // stack, so going back from the summary cannot mount it and start a second run.
  const migrate = () =>
    backgroundApiProxy.serviceV4Migration
      .startV4MigrationFlow()
      .then((summary) => navigation.replace(EOnboardingPages.V4MigrationDone, { summary }), setError)
  // The error is cleared before the new run, otherwise the failed view would stay up and the page
  // could be left while wallets are being moved.
  const retry = () => {
    setError(undefined)
    return migrate()
  }
  // As an effect event it is no dependency of the effect, so the empty list below holds and a new
  // render does not start the migration again.
  const begin = useEffectEvent(migrate)
  useEffect(() => void begin(), [])

  return (
    <V4MigrationModalPage
      exitPreventMode={isFailed ? EModalExitPreventMode.disabled : EModalExitPreventMode.always}
    >
      <Page.Header title="" headerRight={V4MigrationLogCopyHeaderRight} />
      <Page.Body px="$5" pb="$5" alignItems="center" justifyContent="center">
        {isFailed ? (
          <Empty
            icon="ErrorOutline"
            title={formatMessage({ id: ETranslations.v4_migration_failed })}
            description={
              isCancelledByUser(error)
                ? formatMessage({ id: ETranslations.onboarding_finalize_password_needed })
                : getErrorText(error)
            }
            buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: retry }}
          />
        ) : (
          <YStack alignSelf="stretch" alignItems="center" gap="$5">
            <SizableText role="status" size="$headingXl" textAlign="center">
              {formatMessage({ id: ETranslations.v4_migration_running })}
            </SizableText>
            <Progress size="medium" width="100%" maxWidth="$64" value={progress} />
            <SizableText color="$textSubdued" textAlign="center">
              {formatMessage({ id: ETranslations.vudad_import_running_desc })}
            </SizableText>
          </YStack>
        )}
      </Page.Body>
    </V4MigrationModalPage>
  )
}
