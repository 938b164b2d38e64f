/*
 * Asks the service for the newest version on opening and shows one of three views: the new version
 * with its notes, a message that the app is up to date, or the loading state with a retry. The
 * version comes from the persisted atom, while the answer to the request just tells whether the
 * question was settled. An update known from before is therefore shown without waiting for the
 * answer. The footer's button starts the download and leads to the page that follows it.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { Empty, Markdown, Page, ScrollView, SizableText, YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { platform } from '@platform/index'
import { gtVersion } from '@shared/helpers/gtVersion'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { EAppUpdateRoutes, type AppUpdateParamList } from '@shared/routes'
import { useDownloadPackage } from '../actions/useDownloadPackage'
import { LottieViewIcon } from '../parts/LottieViewIcon'
import { checkIsUnderWay } from '../parts/updateSteps'
import { ViewUpdateHistory } from '../parts/ViewUpdateHistory'

/** What a newer version brings, and the way to it. */
export default function UpdatePreview() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<AppUpdateParamList>()
  const themeVariant = useThemeVariant()
  const { downloadPackage } = useDownloadPackage()
  const [{ latestVersion, jsBundleVersion, summary, status }] = useAppUpdatePersistAtom()
  // A failed request gives an undefined result, which leads to the retry view below instead of the
  // up-to-date message.
  const { result, isLoading, run } = usePromiseResult(
    () => backgroundApiProxy.serviceAppUpdate.fetchAppUpdateInfo(true),
    [],
    { watchLoading: true, undefinedResultIfError: true },
  )
  // Compares the offered version with the installed one; everything the page shows, the footer
  // included, hangs on it.
  const hasUpdate = gtVersion(latestVersion, jsBundleVersion)
  // The default covers a version that isn't known, so the message still gets a string.
  const writeVersion = (versionNum = '') =>
    formatMessage({ id: ETranslations.settings_version_versionnum }, { versionNum })
  const update = async () => {
    // A download that can't be installed would lead nowhere.
    if (!(await platform.packageInstaller.isSupported())) {
      navigation.push(EAppUpdateRoutes.ManualInstall)
      return
    }
    // Starting a second download would replace one that is running, and would fetch a ready one
    // again. The call isn't awaited, so the next page opens at once and shows the progress; a
    // failed step is kept in the status for it.
    if (!checkIsUnderWay(status)) void downloadPackage()
    navigation.push(EAppUpdateRoutes.DownloadVerify)
  }
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_upgrade })} />
      <Page.Body>
        {hasUpdate && (
          <ScrollView flex={1}>
            <YStack px="$5" pt="$2" pb="$5" gap="$5">
              <LottieViewIcon themeVariant={themeVariant} />
              <SizableText size="$heading2xl">{writeVersion(latestVersion)}</SizableText>
              {summary && <Markdown>{summary}</Markdown>}
              <ViewUpdateHistory />
            </YStack>
          </ScrollView>
        )}
        {!hasUpdate && result && (
          <Empty
            flex={1}
            icon="CheckRadioOutline"
            title={formatMessage({ id: ETranslations.update_app_up_to_date })}
            description={writeVersion(platformEnv.version)}
          />
        )}
        {/* An unanswered question must not look like the newest version. */}
        {!hasUpdate && !result && <PageLoading isLoading={isLoading} onRetry={run} />}
      </Page.Body>
      {hasUpdate && (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.update_update_now })}
          onConfirm={update}
        />
      )}
    </Page>
  )
}
