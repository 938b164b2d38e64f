import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { NetworkAccount } from '@shared/types/networkAccount'

type AddressType = { deriveType?: string; deriveInfo?: AccountDeriveInfo }

const none: AddressType = {}

/** The type of an account's addresses, on networks where one account has several. */
export function useAddressType({
  networkId,
  account,
}: {
  networkId: string
  account?: Pick<NetworkAccount, 'id' | 'template' | 'address'>
}): AddressType {
  const { mergeDeriveAssetsEnabled = false } = useVaultSettings({ networkId }) ?? {}
  const { result } = usePromiseResult(async () => {
    if (!account || !mergeDeriveAssetsEnabled) return undefined
    const type = await backgroundApiProxy.serviceNetwork.getDeriveTypeByDBAccount({ networkId, account })
    return { accountId: account.id, networkId, type }
  }, [networkId, account, mergeDeriveAssetsEnabled])
  return result && result.accountId === account?.id && result.networkId === networkId ? result.type : none
}
