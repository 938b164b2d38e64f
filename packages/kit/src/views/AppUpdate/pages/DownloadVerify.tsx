/*
 * Shows the steps of the running update and offers what fits its status. The status comes from the
 * persisted atom, which the update steps change through the service, so the page follows an update
 * that was started elsewhere. After a failure the footer has retry and contact buttons, when ready
 * it has the install button, and in other states there is no footer.
 */
import { useIntl } from 'react-intl'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { Button, Page, YStack } from '@components/index'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { installUpdate } from '@kit/provider/installUpdate'
import { EAppUpdateStatus } from '@shared/enums/appUpdate'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { useDownloadPackage } from '../actions/useDownloadPackage'
import { checkIsError } from '../parts/updateSteps'
import { UpdateStepList } from '../parts/UpdateStepList'

/**
 * The press event is dropped, so onPress is called without arguments.
 */
function RetryButton({ onPress }: { onPress: () => unknown }) {
  const { formatMessage } = useIntl()
  return (
    <Button size="large" variant="primary" onPress={() => onPress()}>
      {formatMessage({ id: ETranslations.global_retry })}
    </Button>
  )
}

function ContactUsButton() {
  const { formatMessage } = useIntl()
  const requestsUrl = useHelpLink({ path: 'requests/new' })
  return (
    <Button size="large" onPress={() => openUrlExternal(requestsUrl)}>
      {formatMessage({ id: ETranslations.global_contact_us })}
    </Button>
  )
}

/** Follows a new version until it may be installed. The page can be left meanwhile. */
export default function DownloadVerify() {
  const { formatMessage } = useIntl()
  const [update] = useAppUpdatePersistAtom()
  // Retry begins with the download whichever step failed, so a file that didn't pass a check is
  // fetched again rather than checked twice.
  const { downloadPackage, showUpdateInCompleteDialog } = useDownloadPackage()
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_upgrade })} />
      <Page.Body px="$5" pt="$2" pb="$5">
        <UpdateStepList />
      </Page.Body>
      {checkIsError(update.status) && (
        <Page.Footer>
          <YStack p="$5" gap="$3">
            <RetryButton onPress={downloadPackage} />
            <ContactUsButton />
          </YStack>
        </Page.Footer>
      )}
      {update.status === EAppUpdateStatus.ready && (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.update_install })}
          onConfirm={() => installUpdate(update).catch(() => void showUpdateInCompleteDialog())}
        />
      )}
    </Page>
  )
}
