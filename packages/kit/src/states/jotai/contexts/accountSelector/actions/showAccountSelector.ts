/*
 * Leads to the account selector modal, or to the wallet connection page when a web dapp has
 * nothing to show in the slot. Before the selector opens, the slot's focused wallet is set to the
 * active one and the address type for a linked network is settled.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import {
  EAccountManagerStacksRoutes,
  EModalRoutes,
  EOnboardingPages,
  type AccountSelectorParams,
} from '@shared/routes'
import { readActiveAccount } from './readSlots'
import { updateSelectedAccountFocusedWallet } from './slotChanges'

type ShowAccountSelectorParams = AccountSelectorParams & {
  navigation: Pick<AppNavigation, 'pushModal'>
  showConnectWalletModalInDappMode?: boolean
}

/** Opens the page on which the slot's account is chosen. */
export async function showAccountSelector(
  get: Getter,
  set: Setter,
  { navigation, showConnectWalletModalInDappMode, ...params }: ShowAccountSelectorParams,
): Promise<void> {
  const { num, sceneName, sceneUrl, linkNetworkId } = params
  defaultLogger.accountSelector.perf.showAccountSelector({ num, sceneName, sceneUrl })
  const { wallet, account, indexedAccount } = readActiveAccount(get, { num })
  // A slot that hasn't been resolved yet also counts as empty, since the default info has none of
  // the three.
  const isEmpty = !wallet && !account && !indexedAccount
  if (platformEnv.isWebDappMode && showConnectWalletModalInDappMode && isEmpty) {
    navigation.pushModal(EModalRoutes.OnboardingModal, { screen: EOnboardingPages.ConnectWalletOptions })
    return
  }
  // Awaited, so the choice has its focused wallet before the page opens. If saving it fails, the
  // page doesn't open.
  if (wallet) await updateSelectedAccountFocusedWallet(get, set, { num, focusedWallet: wallet.id })
  // A type that the caller passes wins over the network's preferred one. Without a linked network
  // the type is undefined, even if the caller passed one.
  const linkNetworkDeriveType = linkNetworkId
    ? (params.linkNetworkDeriveType ??
      (await backgroundApiProxy.serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId: linkNetworkId })))
    : undefined
  navigation.pushModal(EModalRoutes.AccountManagerStacks, {
    screen: EAccountManagerStacksRoutes.AccountSelectorStack,
    params: { ...params, linkNetworkDeriveType },
  })
}
