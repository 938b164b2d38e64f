/*
 * Wraps the settings list in a titled popover that hangs from the end edge of whatever trigger the
 * caller hands in. It keeps no open state of its own; that is left to Popover.
 */
import { useIntl } from 'react-intl'
import { Popover, YStack, type PopoverProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpSettingsList } from './PerpSettingsList'

export function PerpSettingsPopover({ renderTrigger }: Pick<PopoverProps, 'renderTrigger'>) {
  const { formatMessage } = useIntl()
  return (
    <Popover
      title={formatMessage({ id: ETranslations.global_settings })}
      placement="bottom-end"
      renderTrigger={renderTrigger}
      renderContent={
        <YStack pb="$3">
          <PerpSettingsList />
        </YStack>
      }
    />
  )
}
