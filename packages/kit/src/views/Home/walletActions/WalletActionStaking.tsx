import { RawActions } from '@kit/components/RawActions/RawActions'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { TRON_SCAN_STAKING_URL } from '@shared/constants/tronResources'
import { openUrlInDiscovery } from '@shared/links/openUrl'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { useLogAction } from './useLogAction'

/** On Tron, staked coins bring the energy that payments of tokens take. */
export function WalletActionStaking() {
  const logAction = useLogAction()
  const { network } = useActiveAccount({ num: 0 }).activeAccount
  if (network?.id !== getNetworkIdsMap().trx) return null
  const stake = () => {
    logAction('actionStaking')
    openUrlInDiscovery({ url: TRON_SCAN_STAKING_URL })
  }
  // A long name must not push the next action into a second row.
  return <RawActions.Staking onPress={stake} verticalContainerProps={{ width: '$16' }} />
}
