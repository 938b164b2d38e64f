/*
 * Reads and writes the address type preferred for a network, and applies it to stored choices.
 * Both the saving and the updating ask getGlobalDeriveType first, so the rules on scenes and
 * wallets are the same for them. Wallets whose accounts stand by themselves take no part and get
 * 'default'.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SelectedAccountsMap } from '@background/dbs/simple/entities/SimpleDbEntityAccountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import type { SelectedAccount } from '@shared/types/selectedAccount'

type Background = { backgroundApi: BackgroundApi }

/** The address type that the user prefers on the choice's network, where the scene and the wallet follow it. */
export async function getGlobalDeriveType({
  backgroundApi: { serviceNetwork },
  selectedAccount: { networkId, walletId },
  sceneName,
}: Background & {
  selectedAccount: SelectedAccount
  sceneName?: EAccountSelectorSceneName
}): Promise<string | undefined> {
  // A call without a scene skips this check, as when an active account is resolved.
  if (sceneName && !accountSelectorUtils.isSceneUseGlobalDeriveType({ sceneName })) return undefined
  if (!networkId || accountHelpers.isOthersWallet({ walletId })) return undefined
  return serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })
}

/** Makes the choice's address type the preferred one of its network. */
export async function saveGlobalDeriveType({
  backgroundApi,
  selectedAccount,
  sceneName,
  eventEmitDisabled,
}: Background & {
  selectedAccount: SelectedAccount
  sceneName: EAccountSelectorSceneName
  sceneUrl?: string
  num?: number
  eventEmitDisabled?: boolean
}): Promise<void> {
  const { walletId, networkId, deriveType } = selectedAccount
  if (!accountSelectorUtils.isSceneAutoSaveToGlobalDeriveType({ sceneName })) return
  if (accountHelpers.isOthersWallet({ walletId }) || !networkId || !deriveType) return
  // An unchanged type isn't written again. In a scene that doesn't follow the preferred type the
  // lookup gives undefined, so there the write goes ahead.
  if ((await getGlobalDeriveType({ backgroundApi, selectedAccount, sceneName })) === deriveType) return
  await backgroundApi.serviceNetwork.saveGlobalDeriveTypeForNetwork({
    networkId,
    deriveType,
    eventEmitDisabled,
  })
}

/** Brings stored choices up to date with the preferred address types. Changes the map itself. */
export async function fixDeriveTypesForInitAccountSelectorMap({
  backgroundApi,
  selectedAccountsMapInDB,
  sceneName,
}: Background & {
  selectedAccountsMapInDB: SelectedAccountsMap
  sceneName: EAccountSelectorSceneName
  sceneUrl?: string
}): Promise<SelectedAccountsMap> {
  await Promise.all(
    Object.values(selectedAccountsMapInDB).map(async (selectedAccount) => {
      // The preferred type is kept by network, so a choice without one stays as it is.
      if (!selectedAccount?.networkId) return
      const preferred = await getGlobalDeriveType({ backgroundApi, selectedAccount, sceneName })
      const { walletId, deriveType } = selectedAccount
      // The preferred type wins over the stored one: with BIP86 preferred, a stored BIP84 becomes
      // BIP86. Where the scene doesn't follow it, BIP84 stays, and 'default' fills in when neither
      // is there.
      selectedAccount.deriveType = accountHelpers.isOthersWallet({ walletId })
        ? 'default'
        : (preferred ?? deriveType ?? 'default')
    }),
  )
  return selectedAccountsMapInDB
}
