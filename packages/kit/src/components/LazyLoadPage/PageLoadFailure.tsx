import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyLoadFailure } from '../Empty/EmptyLoadFailure'
import { checkIsAppUpdated } from './checkIsAppUpdated'

/** In the place of a page that couldn't be loaded. An update takes away what an open app hasn't loaded yet. */
export function PageLoadFailure({ onRetry }: { onRetry: () => unknown }) {
  const { formatMessage } = useIntl()
  const { result: isUpdated } = usePromiseResult(checkIsAppUpdated, [])
  const place = { flex: 1, bg: '$bgApp' } as const
  return isUpdated ? (
    <Empty
      {...place}
      icon="RefreshCwOutline"
      title={formatMessage({ id: ETranslations.update_app_was_updated })}
      description={formatMessage({ id: ETranslations.update_app_was_updated_desc })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.explore_reload }),
        onPress: () => backgroundApiProxy.serviceApp.restartApp(),
      }}
    />
  ) : (
    <EmptyLoadFailure
      {...place}
      title={formatMessage({ id: ETranslations.global_an_error_occurred })}
      onRetry={onRetry}
    />
  )
}
