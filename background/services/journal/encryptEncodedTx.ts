import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SignedTx } from '@shared/types/signedTx'

/** On chains where a pending transaction may be sent again: what was signed, safe from changes to its record. */
export async function encryptEncodedTx({
  backgroundApi: { serviceNetwork, servicePassword },
  networkId,
  signedTx,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  signedTx: SignedTx
}): Promise<string | undefined> {
  const { replaceTxEnabled } = await serviceNetwork.getVaultSettings({ networkId })
  return replaceTxEnabled
    ? servicePassword.encryptByInstanceId(JSON.stringify(signedTx.encodedTx))
    : undefined
}
