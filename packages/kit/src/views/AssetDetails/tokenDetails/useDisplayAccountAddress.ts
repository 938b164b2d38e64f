import { useSettingsPersistAtom } from '@background/states/atoms'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** With fresh Bitcoin addresses on, the account's first one isn't the one to show. */
export function useDisplayAccountAddress({ networkId }: { networkId: string }) {
  const [{ enableBTCFreshAddress = false }] = useSettingsPersistAtom()
  const hideAccountAddress = enableBTCFreshAddress && networkHelpers.isBTCNetwork(networkId)
  return { hideAccountAddress, displayAccountAddress: !hideAccountAddress }
}
