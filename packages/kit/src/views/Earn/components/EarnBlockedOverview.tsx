import { useIntl } from 'react-intl'
import { Empty, isIconName } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnBlockedRegion } from '@shared/types/earn'

type EarnBlockedOverviewProps = EarnBlockedRegion & { refresh: () => unknown; refreshing: boolean }

/** In place of the home where nobody may earn. */
export function EarnBlockedOverview(props: EarnBlockedOverviewProps) {
  const { title, description, icon, refresh, refreshing } = props
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon={isIconName(icon.icon) ? icon.icon : 'GlobusOutline'}
      title={title.text}
      description={description.text}
      buttonProps={{
        children: formatMessage({ id: ETranslations.global_refresh }),
        loading: refreshing,
        onPress: () => refresh(),
      }}
    />
  )
}
