import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { fileReason } from '@platform/ports/webViewExtension'
import { ETranslations } from '@shared/locale/ETranslations'
import { floodReason } from './createSiteView'

const describe = (errorCode: string) => {
  if (errorCode === fileReason) return [ETranslations.explore_no_page, ETranslations.explore_no_page_desc]
  if (errorCode === floodReason)
    return [ETranslations.explore_site_stopped, ETranslations.explore_site_stopped_desc]
  // Else the site is at fault, or its address.
  return errorCode === 'InternetDisconnected'
    ? [ETranslations.global_network_error, ETranslations.explore_network_issue_detected]
    : [ETranslations.global_connection_failed, ETranslations.explore_site_not_reached]
}

type ErrorViewProps = { errorCode: string; url: string; onRefresh?: () => void }

/** In the place of a page that can't be loaded. */
export function ErrorView({ errorCode, url, onRefresh }: ErrorViewProps) {
  const { formatMessage } = useIntl()
  const { host } = new URL(url)
  const [title, description] = describe(errorCode)
  return (
    <Empty
      flex={1}
      bg="$bgApp"
      icon="CloudOffOutline"
      title={formatMessage({ id: title })}
      description={formatMessage({ id: description }, { host })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.explore_reload }),
        onPress: onRefresh,
        testID: 'error-view-refresh',
      }}
    />
  )
}
