/*
 * Draws the entry screen of the v4 migration, an introduction with one confirm button. The press
 * and the optional automatic start both go through useV4MigrationStart, whose isLoading also puts
 * the button into its loading state. Unmounting calls closeMigration in the background service, so
 * this page has to stay mounted beneath the later ones for as long as the migration is in use.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Icon, Page, Stack } from '@components/index'
import { Introduction } from '@kit/components/Introduction/Introduction'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPages, OnboardingPagesParamList } from '@shared/routes'
import { V4MigrationLogCopyHeaderRight } from '../components/V4MigrationLogCopy'
import { V4MigrationModalPage } from '../components/V4MigrationModalPage'
import { useEndRunOnLock } from '../hooks/useEndRunOnLock'
import { useV4MigrationStart } from '../hooks/useV4MigrationStart'

/** The first of the pages, so with it they all are closed. */
export default function V4MigrationGetStarted() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<OnboardingPagesParamList, EOnboardingPages.V4MigrationGetStarted>()
  // The page can be opened without params. Auto-start is then off, and the migration waits for a
  // press of the button.
  const { isAutoStartOnMount = false } = params ?? {}
  const { handleNavigateToV4MigrationPreview, isLoading } = useV4MigrationStart({ isAutoStartOnMount })
  // Takes the whole params object, which may be undefined, and not just the flag read above.
  useEndRunOnLock(params)
  return (
    <V4MigrationModalPage
      isAutoStartOnMount={isAutoStartOnMount}
      onUnmounted={() => void backgroundApiProxy.serviceV4Migration.closeMigration()}
    >
      <Page.Header title="" headerRight={V4MigrationLogCopyHeaderRight} />
      <Introduction
        title={formatMessage({ id: ETranslations.v4_migration_title })}
        description={formatMessage({ id: ETranslations.v4_migration_intro_desc })}
      >
        <Stack aria-hidden p="$6" borderRadius="$full" bg="$bgStrong">
          <Icon name="ArchiveBoxOutline" size="$12" color="$iconSubdued" />
        </Stack>
      </Introduction>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.v4_migration_start })}
        confirmButtonProps={{ loading: isLoading }}
        onConfirm={() => tryWithToast(handleNavigateToV4MigrationPreview)}
      />
    </V4MigrationModalPage>
  )
}
