/*
 * Joins a slot's state to the row that draws it. While the slot loads, the row is disabled as well
 * as drawn as loading, even if `disabled` is false.
 */
import type { DappTriggerProps } from '../accountTriggers/DappTriggerProps'
import { useIsSlotLoading } from '../accountTriggers/useIsSlotLoading'
import { NetworkSelectorTriggerDappConnectionCmp } from './NetworkSelectorTriggerDappConnectionCmp'
import { useNetworkSelectorTrigger } from './useNetworkSelectorTrigger'

/** The network that a site is connected on. */
export function NetworkSelectorTriggerDappConnection({
  num,
  disabled = false,
  beforeShowTrigger,
  loadingDuration,
  ...settings
}: DappTriggerProps) {
  const isLoading = useIsSlotLoading({ num, loadingDuration })
  const { activeAccount, showChainSelector } = useNetworkSelectorTrigger({ num })
  return (
    <NetworkSelectorTriggerDappConnectionCmp
      network={activeAccount.network}
      isLoading={isLoading}
      triggerDisabled={isLoading || disabled}
      handlePress={async () => {
        // Finishes before the selector opens; if it rejects, the selector stays closed.
        await beforeShowTrigger?.()
        showChainSelector()
      }}
      {...settings}
    />
  )
}
