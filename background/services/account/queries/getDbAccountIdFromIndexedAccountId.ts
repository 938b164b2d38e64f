/*
 * Works out the id that an indexed account's account has on a network, from the network's settings
 * and the chosen way of deriving, without reading any account.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** Whether or not there is such an account yet. */
export async function getDbAccountIdFromIndexedAccountId({
  backgroundApi: { serviceNetwork },
  indexedAccountId,
  networkId,
  deriveType,
}: {
  backgroundApi: BackgroundApi
  indexedAccountId: string
  networkId: string
  deriveType: string
}): Promise<string> {
  const {
    impl: networkImpl,
    isUtxo,
    accountDeriveInfo,
  } = await serviceNetwork.getVaultSettings({ networkId })
  // A derive type that the network doesn't have isn't refused here: template and idSuffix are then
  // passed on as undefined.
  return accountHelpers.buildHDAccountId({
    ...accountHelpers.parseIndexedAccountId({ indexedAccountId }),
    networkImpl,
    template: accountDeriveInfo[deriveType]?.template,
    idSuffix: accountDeriveInfo[deriveType]?.idSuffix,
    isUtxo,
  })
}
