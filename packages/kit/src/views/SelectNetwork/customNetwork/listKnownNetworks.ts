import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { getPresetNetworks } from '@shared/networks/presetNetworks'

/** Also those that the wallet knows but doesn't offer. */
export async function listKnownNetworks() {
  const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks()
  return [...getPresetNetworks(), ...networks]
}
