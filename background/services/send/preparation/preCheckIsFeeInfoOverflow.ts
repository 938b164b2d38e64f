import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { networkHelpers } from '@shared/networks/networkHelpers'

/** Whether a fee is so high that the user has to confirm it. So it is when the server can't tell. */
export async function preCheckIsFeeInfoOverflow({
  backgroundApi: { callServer, serviceNetwork },
  ...feeFacts
}: ServerRequest<'preSendTransaction'> & { backgroundApi: BackgroundApi }): Promise<boolean> {
  const { networkId } = feeFacts
  const { enabled, settings } = await devSettingsPersistAtom.get()
  if (enabled && settings?.enableMockHighTxFee) return true
  try {
    if (await serviceNetwork.isCustomNetwork({ networkId })) return false
    if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return false
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const { encodedTx } = await vault.buildParseTransactionParams({ encodedTx: feeFacts.encodedTx })
    return !(await callServer('preSendTransaction', { ...feeFacts, encodedTx })).success
  } catch {
    return true
  }
}
