import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

export async function exportAccountSecretKey({
  backgroundApi: { servicePassword },
  accountId,
  networkId,
  keyType,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  keyType: ECoreApiExportedSecretKeyType
}): Promise<string> {
  // An account has one key on all EVM networks, and the user may have removed the one that it was made on.
  const keyNetworkId = networkHelpers.isEvmNetwork({ networkId }) ? presetNetworksMap.eth.id : networkId
  const vault = await vaultFactory.getVault({ networkId: keyNetworkId, accountId })
  const reason = EReasonForNeedPassword.RevealSecret
  const { password } = await servicePassword.promptPasswordVerifyByAccount({ accountId, reason })
  return vault.keyring.exportAccountSecretKeys({ password, keyType })
}
