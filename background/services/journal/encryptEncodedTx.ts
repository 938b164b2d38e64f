import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SignedTx } from '@shared/types/signedTx'

/** Keeps what was signed safe from changes to its record, on chains where a pending transaction may be sent again. */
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
