import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom } from '@background/states/atoms'
import { vaultFactory } from '@chains/vaultFactory'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { FeeDoubt } from '@shared/types/feeDoubt'

/** Why the user has to confirm a fee: it is very high, or the server couldn't tell. False for a usual one. */
export async function preCheckIsFeeInfoOverflow({
  backgroundApi: { callServer, serviceNetwork },
  ...feeFacts
}: ServerRequest<'preSendTransaction'> & { backgroundApi: BackgroundApi }): Promise<false | FeeDoubt> {
  const { networkId } = feeFacts
  const { enabled, settings } = await devSettingsPersistAtom.get()
  if (enabled && settings?.enableMockHighTxFee) return 'high'
  try {
    if (await serviceNetwork.isCustomNetwork({ networkId })) return false
    if (networkHelpers.isLightningNetworkByNetworkId(networkId)) return false
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const { encodedTx } = await vault.buildParseTransactionParams({ encodedTx: feeFacts.encodedTx })
    return (await callServer('preSendTransaction', { ...feeFacts, encodedTx })).success ? false : 'high'
  } catch {
    return 'unchecked'
  }
}
