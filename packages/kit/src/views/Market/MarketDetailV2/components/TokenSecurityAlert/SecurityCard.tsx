import { useIntl } from 'react-intl'
import { useInPageDialog } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useTokenDetail } from '../../hooks'
import { StatCard } from '../TokenOverview/StatCard'
import { STAT_FALLBACK_VALUE } from '../TokenOverview/statValues'
import { getTotalSecurityDisplayInfo } from './securityStatus'
import { TokenSecurityAlertDialogContent } from './TokenSecurityAlertDialogContent'
import { useTokenSecurity } from './useTokenSecurity'

/** How many checks found something, and the way to all of them. A token that nobody checked has none. */
export function SecurityCard() {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const { securityStatus, riskCount, cautionCount, formattedData } = useTokenSecurity(useTokenDetail())
  const title = formatMessage({ id: ETranslations.settings_security })
  if (!securityStatus) return <StatCard label={title} value={STAT_FALLBACK_VALUE} />
  const { color, count } = getTotalSecurityDisplayInfo(securityStatus, riskCount, cautionCount)
  return (
    <StatCard
      label={title}
      icon={count > 0 ? 'ShieldFailureSolid' : 'CheckRadioSolid'}
      iconColor={color}
      value={`${formattedData.length - count}/${formattedData.length}`}
      onPress={() =>
        dialog.show({
          title,
          renderContent: <TokenSecurityAlertDialogContent rows={formattedData} />,
          showFooter: false,
        })
      }
    />
  )
}
