/*
 * Offers to silence a site that keeps asking, judged by the isInsisting flag on the source of the
 * current request, and draws nothing otherwise.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useDappQuery } from './useDappQuery'

/** The way out for a user whom a site gives no peace. */
export function InsistentSiteAlert() {
  const { formatMessage } = useIntl()
  const { $sourceInfo } = useDappQuery()
  if (!$sourceInfo?.isInsisting) return null
  return (
    <Alert
      fullBleed
      icon="InfoCircleSolid"
      title={formatMessage({ id: ETranslations.dapp_request_repeats })}
      action={{
        primary: formatMessage({ id: ETranslations.explore_disconnect }),
        // Hands over the whole source of the request, which the check above has proved to be
        // there.
        onPrimaryPress: () => backgroundApiProxy.serviceDApp.silenceSite($sourceInfo),
      }}
    />
  )
}
