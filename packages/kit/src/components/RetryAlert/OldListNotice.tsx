import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { RetryAlert } from './RetryAlert'

/** With a list that couldn't be brought up to date: what it lacks may have happened all the same. */
export const OldListNotice = ({ onRetry }: { onRetry: () => unknown }) => (
  <RetryAlert
    type="default"
    mx="$5"
    my="$2"
    title={useIntl().formatMessage({ id: ETranslations.global_old_list })}
    onRetry={onRetry}
  />
)
