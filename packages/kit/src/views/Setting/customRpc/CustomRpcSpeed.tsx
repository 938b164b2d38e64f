import { useIntl } from 'react-intl'
import { Badge, Spinner, type BadgeType } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { ECustomRpcSpeed } from './ECustomRpcSpeed'
import { rateCustomRpc } from './rateCustomRpc'

const looks: Record<ECustomRpcSpeed, { id: ETranslations; badgeType: BadgeType }> = {
  [ECustomRpcSpeed.Fast]: { id: ETranslations.settings_node_speed_fast, badgeType: 'success' },
  [ECustomRpcSpeed.Normal]: { id: ETranslations.settings_node_speed_normal, badgeType: 'warning' },
  [ECustomRpcSpeed.NotAvailable]: {
    id: ETranslations.settings_node_speed_not_available,
    badgeType: 'critical',
  },
}

/** How quickly a node answers now. */
export function CustomRpcSpeed({ networkId, rpcUrl }: { networkId: string; rpcUrl: string }) {
  const { formatMessage } = useIntl()
  const { result: speed } = usePromiseResult(
    () => rateCustomRpc({ networkId, rpcUrl }),
    [networkId, rpcUrl],
    { revalidateOnReconnect: true },
  )
  if (!speed) return <Spinner />
  const { id, badgeType } = looks[speed]
  return (
    <Badge badgeType={badgeType}>
      <Badge.Text>{formatMessage({ id })}</Badge.Text>
    </Badge>
  )
}
