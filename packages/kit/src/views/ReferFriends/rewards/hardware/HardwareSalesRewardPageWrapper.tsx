/*
 * Puts the hardware rewards on a page whose header can change the filter and export the sales. One
 * filter state feeds the button, the export and the list, so what is exported has the same filter
 * as what is shown.
 */
import { useIntl } from 'react-intl'
import { EExportSubject } from '@shared/enums/exportInvites'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExportButton, FilterButton, ReferFriendsPage } from '../../components'
import { useRedirectWhenNotLoggedIn } from '../../hooks/useRedirectWhenNotLoggedIn'
import { useRewardFilter } from '../../hooks/useRewardFilter'
import { HardwareRewards } from './HardwareRewards'

export function HardwareSalesRewardPageWrapper() {
  const { formatMessage } = useIntl()
  const filter = useRewardFilter()
  // Both values go into the key below, so changing either mounts HardwareRewards anew.
  const { timeRange, inviteCode } = filter.filterState
  useRedirectWhenNotLoggedIn()
  return (
    <ReferFriendsPage
      title={formatMessage({ id: ETranslations.referral_hardware_rewards })}
      scrollEnabled={false}
      headerRight={
        <>
          <FilterButton {...filter} />
          <ExportButton subject={EExportSubject.HardwareSales} {...filter.filterState} />
        </>
      }
    >
      <HardwareRewards key={`${timeRange} ${inviteCode}`} {...filter.filterState} />
    </ReferFriendsPage>
  )
}
