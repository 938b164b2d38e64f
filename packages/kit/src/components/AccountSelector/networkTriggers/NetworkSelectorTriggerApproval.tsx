/*
 * Adds all networks to the given ones as a choice of its own, and falls back to it when `value` is
 * empty.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ControlledNetworkSelectorIconTrigger } from './ControlledNetworkSelectorIconTrigger'

const allNetworksId = presetNetworksMap.zodoradaz.id

/** Chooses one of the networks that a list of approvals spans, or all of them. */
export function NetworkSelectorTriggerApproval({
  networkIds,
  value,
  onChange,
}: {
  networkIds: string[]
  value: string
  onChange: (networkId: string) => void
}) {
  const { formatMessage } = useIntl()
  // `excludeAllNetworkItem` has to be false: the trigger filters its loaded list by `networkIds`,
  // so an entry left out of that list couldn't be chosen.
  return (
    <ControlledNetworkSelectorIconTrigger
      title={formatMessage({ id: ETranslations.global_networks })}
      excludeAllNetworkItem={false}
      networkIds={[allNetworksId, ...networkIds]}
      value={value || allNetworksId}
      onChange={onChange}
    />
  )
}
