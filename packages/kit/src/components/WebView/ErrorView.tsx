import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** What the browser says of a site that can't be reached, though the network is there. */
const isConnectionFailed = (errorCode: string) =>
  /^(Connection(Aborted|Closed|Failed|Refused|Reset)|AddressUnreachable|NameNotResolved|TimedOut)$/.test(errorCode)

type ErrorViewProps = { errorCode: string; url: string; onRefresh?: () => void }

/** In the place of a page that can't be loaded. */
export function ErrorView({ errorCode, url, onRefresh }: ErrorViewProps) {
  const { formatMessage } = useIntl()
  const { host } = new URL(url)
  const [title, description] = isConnectionFailed(errorCode)
    ? [ETranslations.global_connection_failed, ETranslations.explore_site_not_reached]
    : [ETranslations.global_network_error, ETranslations.explore_network_issue_detected]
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
