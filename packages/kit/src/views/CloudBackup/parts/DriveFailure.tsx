import { useIntl } from 'react-intl'
import { EmptyLoadFailure } from '@kit/components/Empty/EmptyLoadFailure'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'

export const DriveFailure = ({ error, onRetry }: { error: unknown; onRetry: () => unknown }) => (
  <EmptyLoadFailure
    flex={1}
    title={useIntl().formatMessage({ id: ETranslations.backup_load_failed })}
    description={getErrorText(error)}
    onRetry={onRetry}
  />
)
