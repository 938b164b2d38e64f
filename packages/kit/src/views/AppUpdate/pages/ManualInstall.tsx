/*
 * Sends the user to the download page in the browser, for an update that the app can't install
 * itself. UpdatePreview opens it where packages aren't supported, and the dialog of
 * useDownloadPackage opens it after a failed install.
 */
import { useIntl } from 'react-intl'
import { Empty, Page } from '@components/index'
import { DOWNLOAD_URL } from '@shared/constants/buildSettings'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

/** For those whose system didn't install the update. */
export default function ManualInstall() {
  const { formatMessage } = useIntl()
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.update_manual_install })} />
      <Page.Body>
        <Empty
          flex={1}
          icon="DownloadOutline"
          description={formatMessage({ id: ETranslations.update_manual_install_desc })}
        />
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_download })}
        onConfirm={() => openUrlExternal(DOWNLOAD_URL)}
      />
    </Page>
  )
}
