import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import type { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EReasonForNeedPassword } from '@shared/enums/password'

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
  const vault = await vaultFactory.getVault({ networkId, accountId })
  const reason = EReasonForNeedPassword.Security
  const { password } = await servicePassword.promptPasswordVerifyByAccount({ accountId, reason })
  return vault.keyring.exportAccountSecretKeys({ password, keyType })
}
