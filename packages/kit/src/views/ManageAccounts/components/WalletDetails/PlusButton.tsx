/*
 * Draws a plus as an icon button without state: the caller passes both the press handler and the
 * loading flag, and so decides how long it shows progress.
 */
import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Makes the address that an account lacks. */
export function PlusButton({ onPress, loading }: { onPress: () => unknown; loading: boolean }) {
  const intl = useIntl()
  return (
    <IconButton
      icon="PlusSmallOutline"
      title={intl.formatMessage({ id: ETranslations.global_create_address })}
      variant="tertiary"
      size="medium"
      borderWidth={0}
      loading={loading}
      onPress={onPress}
    />
  )
}
