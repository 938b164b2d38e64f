import type { ActiveAccountInfo } from '@background/services/account/selector/buildActiveAccountInfo'
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { KelvraLocalError } from '@shared/errors'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { createJotaiContext } from '../../createJotaiContext'

export type { ActiveAccountInfo, SelectedAccount }

export type AccountSelectorSceneInfo = {
  sceneName: EAccountSelectorSceneName
  /** The site's origin. */
  sceneUrl?: string
}

/** What one slot may be switched to, where that isn't what the wallet offers everywhere. */
export type AccountSelectorAvailableNetworks = { networkIds?: string[]; defaultNetworkId?: string }

/** Why a slot was changed last. */
export type AccountSelectorUpdateMeta = {
  /** The change only follows another one, of which everybody has heard. */
  eventEmitDisabled?: boolean
  /** The slot only shows what its site has been given elsewhere. */
  isFromSite?: boolean
}

type BySlot<Value> = Record<number, Value | undefined>

const { Provider, useContextData, contextAtom, contextAtomMethod } =
  createJotaiContext<AccountSelectorSceneInfo>()
export {
  Provider as AccountSelectorJotaiProvider,
  useContextData as useAccountSelectorContextData,
  contextAtomMethod,
}

const noChoice: SelectedAccount = Object.freeze({})
export const defaultSelectedAccount = (): SelectedAccount => noChoice

const unresolvedAccount: ActiveAccountInfo = Object.freeze({
  ready: false,
  accountName: '',
  isOthersWallet: false,
  deriveType: 'default',
  deriveInfoItems: [],
})
export const defaultActiveAccountInfo = (): ActiveAccountInfo => unresolvedAccount

export const { atom: selectedAccountsAtom, use: useSelectedAccountsAtom } = contextAtom<
  BySlot<SelectedAccount>
>({})

/** What the choices stand for. The scene's root provider keeps it up to date. */
export const { atom: activeAccountsAtom, use: useActiveAccountsAtom } = contextAtom<
  BySlot<ActiveAccountInfo>
>({})

export const { atom: accountSelectorStorageReadyAtom, use: useAccountSelectorStorageReadyAtom } =
  contextAtom(false)

/** The stored choices, or what they stand for, could not be read, and there is nothing to show. */
export const { atom: accountSelectorStorageFailedAtom, use: useAccountSelectorStorageFailedAtom } =
  contextAtom(false)

export const { atom: accountSelectorUpdateMetaAtom, use: useAccountSelectorUpdateMetaAtom } = contextAtom<
  BySlot<AccountSelectorUpdateMeta>
>({})

export const { atom: accountSelectorAvailableNetworksAtom, use: useAccountSelectorAvailableNetworksAtom } =
  contextAtom<BySlot<AccountSelectorAvailableNetworks>>({})

/** While a slot takes over the choice of another scene. */
export const { atom: accountSelectorSyncLoadingAtom, use: useAccountSelectorSyncLoadingAtom } = contextAtom<
  BySlot<{ isLoading: boolean }>
>({})

export function useSelectedAccount({ num }: { num: number }): { selectedAccount: SelectedAccount } {
  const [selectedAccounts] = useSelectedAccountsAtom()
  return { selectedAccount: selectedAccounts[num] ?? noChoice }
}

export function useActiveAccount({ num }: { num: number }): { activeAccount: ActiveAccountInfo } {
  const [activeAccounts] = useActiveAccountsAtom()
  return { activeAccount: activeAccounts[num] ?? unresolvedAccount }
}

export function useAccountSelectorSceneInfo(): AccountSelectorSceneInfo {
  const { config } = useContextData()
  if (!config) throw new KelvraLocalError('The account selector has no scene')
  return config
}
