/*
 * Shows a short warning while prices are lost and renders nothing otherwise.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, type StackProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useIsPriceLost } from '../hooks/useIsPriceLost'

/** Says that the prices beside it stand still. */
export function PerpOfflineNote(props: Omit<StackProps, 'children'>) {
  const { formatMessage } = useIntl()
  if (!useIsPriceLost()) return null
  // The status role lets screen readers announce the note when it appears. The caller's props come
  // last, so they can override the layout set here.
  return (
    <XStack role="status" alignItems="center" gap="$1.5" {...props}>
      <Icon name="CloudOffOutline" size="$4" color="$iconCaution" flexShrink={0} />
      <SizableText size="$bodySm" color="$textCaution" flex={1}>
        {formatMessage({ id: ETranslations.perp_old_prices_msg })}
      </SizableText>
    </XStack>
  )
}
