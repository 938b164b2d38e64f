/*
 * Fills its parent with a notice that no newer version is waiting, and names the running version
 * below it. It keeps no state and starts no check.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'

export function AppIsUpToDate() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="CheckRadioOutline"
      title={formatMessage({ id: ETranslations.update_app_up_to_date })}
      description={formatMessage(
        { id: ETranslations.settings_version_versionnum },
        { versionNum: platformEnv.version },
      )}
    />
  )
}
