/*
 * Joins three sources into one verdict on a fee: a developer switch, the chain's own vault and the
 * server. The switch ends the matter at once; otherwise vault and server are asked side by side,
 * and a vault that finds the fee high outweighs whatever the server says.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { FeeDoubt } from '@shared/types/feeDoubt'

/** Why the user has to confirm a fee: it is very high, or the server couldn't tell. False for a usual one. */
export async function preCheckIsFeeInfoOverflow({
  backgroundApi,
  ...feeFacts
}: ServerRequest<'preSendTransaction'> & { backgroundApi: BackgroundApi }): Promise<false | FeeDoubt> {
  const { enabled, settings } = await devSettingsPersistAtom.get()
  if (enabled && settings?.enableMockHighTxFee) return 'high'
  const vault = await vaultFactory.getChainOnlyVault(feeFacts)
  // askServer turns its failures into an answer, so an unreachable server can't reject this pair.
  // An error from the vault's own check still does.
  const [isHigh, doubt] = await Promise.all([vault.checkIsHighFee(feeFacts), askServer()])
  return isHigh ? 'high' : doubt

  async function askServer(): Promise<false | FeeDoubt> {
    const { callServer, serviceNetwork } = backgroundApi
    const { networkId } = feeFacts
    try {
      if (await serviceNetwork.isCustomNetwork({ networkId })) return false
      if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return false
      const { encodedTx } = await vault.buildParseTransactionParams({ encodedTx: feeFacts.encodedTx })
      return (await callServer('preSendTransaction', { ...feeFacts, encodedTx })).success ? false : 'high'
    } catch {
      // A failed lookup or call mustn't pass for a usual fee.
      return 'unchecked'
    }
  }
}
