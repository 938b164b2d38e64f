import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Markdown, Page, ScrollView, YStack } from '@components/index'
import { useAppChangeLog } from '@kit/hooks/appUpdate/useAppChangeLog'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { ViewUpdateHistory } from '../parts/ViewUpdateHistory'

/** The page has gone by then. */
const checkDelayMs = 250

const lookForUpdates = () =>
  void setTimeout(() => {
    // Nobody waits for it.
    backgroundApiProxy.serviceAppUpdate.fetchAppUpdateInfo(true).catch(() => undefined)
  }, checkDelayMs)

/** What changed with the version that runs. */
export default function WhatsNew() {
  const { formatMessage } = useIntl()
  const changeLog = useAppChangeLog()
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
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_done })}
        onConfirm={(close) => close()}
      />
    </Page>
  )
}
