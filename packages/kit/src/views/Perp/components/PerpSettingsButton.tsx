/*
 * Draws the three-dot icon button that serves as trigger of the settings popover. Size and variant
 * have defaults a caller may replace, and the remaining props come last, so they win over icon,
 * title and colour.
 */
import { useIntl } from 'react-intl'
import { IconButton, type IconButtonProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpSettingsPopover } from './PerpSettingsPopover'

export function PerpSettingsButton({
  size = 'small',
  variant = 'tertiary',
  ...props
}: Partial<IconButtonProps>) {
  const { formatMessage } = useIntl()
  return (
    <PerpSettingsPopover
      renderTrigger={
        <IconButton
          icon="DotHorOutline"
          title={formatMessage({ id: ETranslations.global_settings })}
          size={size}
          variant={variant}
          iconColor="$iconSubdued"
          cursor="pointer"
          {...props}
        />
      }
    />
  )
}
