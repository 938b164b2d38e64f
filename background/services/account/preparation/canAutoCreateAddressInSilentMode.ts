import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** Whether an account can be made without a question to the user. */
export async function canAutoCreateAddressInSilentMode({
  backgroundApi: { serviceNetwork, servicePassword },
  walletId,
  networkId,
  deriveType,
}: {
  backgroundApi: BackgroundApi
  walletId: string
  networkId: string
  deriveType: string
}): Promise<boolean> {
  if (!accountHelpers.isHdWallet({ walletId }) || !servicePassword.getCachedPassword()) return false
  return Boolean(await serviceNetwork.getDeriveInfoOfNetwork({ networkId, deriveType }))
}
