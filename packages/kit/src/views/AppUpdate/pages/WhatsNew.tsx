/*
 * Shows the notes of the running version under a title that carries its number. The text comes
 * from the background service through `readChangeLog`, and its value picks one of three bodies:
 * notes with a link to the history, an empty state for an empty string, or the loading view with a
 * retry while there is no result. Closing the page sets off a delayed update check that runs apart
 * from the page.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Markdown, Page, ScrollView, YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { ViewUpdateHistory } from '../parts/ViewUpdateHistory'

/** The page has gone by then. */
const checkDelayMs = 250

/**
 * Nothing clears this timer, so the check outlives the page. A request that fails ends in the
 * empty catch instead of becoming an unhandled rejection.
 */
const lookForUpdates = () =>
  void setTimeout(() => {
    // Nobody waits for it.
    backgroundApiProxy.serviceAppUpdate.fetchAppUpdateInfo(true).catch(() => undefined)
  }, checkDelayMs)

/** Empty for a version without notes. */
const readChangeLog = async () => (await backgroundApiProxy.serviceAppUpdate.fetchAppChangeLog()) ?? ''

/** What changed with the version that runs. */
export default function WhatsNew() {
  const { formatMessage } = useIntl()
  // A failed read has to arrive as undefined, since the body below tells it from the empty string
  // of a version without notes.
  const options = { watchLoading: true, undefinedResultIfError: true, revalidateOnReconnect: true }
  const { result: changeLog, isLoading, run } = usePromiseResult(readChangeLog, [], options)
  return (
    <Page onClose={lookForUpdates}>
      <Page.Header
        title={formatMessage(
          { id: ETranslations.update_changelog_updated_title },
          { ver: platformEnv.version },
        )}
      />
      <Page.Body>
        {changeLog && (
          <ScrollView flex={1}>
            <YStack px="$5" pb="$5" gap="$6">
              <Markdown>{changeLog}</Markdown>
              <ViewUpdateHistory />
            </YStack>
          </ScrollView>
        )}
        {changeLog === '' && (
          <Empty
            flex={1}
            icon="Document2Outline"
            title={formatMessage({ id: ETranslations.global_no_data })}
          />
        )}
        {changeLog === undefined && <PageLoading isLoading={isLoading} onRetry={run} />}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_done })}
        onConfirm={(close) => close()}
      />
    </Page>
  )
}
