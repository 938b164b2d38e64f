import { useIntl } from 'react-intl'
import type { LoadFailureProps } from '@shared/lazyLoad/LazyLoad'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyLoadFailure } from '../Empty/EmptyLoadFailure'

export const PageLoadFailure = ({ onRetry }: LoadFailureProps) => (
  <EmptyLoadFailure
    flex={1}
    bg="$bgApp"
    title={useIntl().formatMessage({ id: ETranslations.global_an_error_occurred })}
    onRetry={onRetry}
  />
)
