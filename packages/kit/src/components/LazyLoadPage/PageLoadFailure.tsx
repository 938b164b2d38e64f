import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { EmptyLoadFailure } from '../Empty/EmptyLoadFailure'

/** In the place of a page that couldn't be loaded. */
export const PageLoadFailure = ({ onRetry }: { onRetry: () => unknown }) => (
  <EmptyLoadFailure
    flex={1}
    bg="$bgApp"
    title={useIntl().formatMessage({ id: ETranslations.global_an_error_occurred })}
    onRetry={onRetry}
  />
)
