/*
 * Binds the account selector's functions to a jotai context and gives components a hook to reach
 * them. The work sits in plain functions that take get, set and their own arguments, and
 * contextAtomMethod turns them into fields of the class. What they share lies in atoms, where a
 * choice is addressed by its slot number. Inside, they call one another directly with the get and
 * set they were given, as createHDWallet does with autoSelectToCreatedWallet, so wrapping a field
 * differently here does not alter those inner calls.
 */
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { addDefaultNetworkAccounts } from './actions/addDefaultNetworkAccounts'
import { autoSelectNetwork } from './actions/autoSelectNetwork'
import { autoSelectNextAccount } from './actions/autoSelectNextAccount'
import { autoSelectToCreatedWallet } from './actions/autoSelectToCreatedWallet'
import { confirmAccountSelect } from './actions/confirmAccountSelect'
import { createHDWallet } from './actions/createHDWallet'
import { createHWHiddenWallet } from './actions/createHWHiddenWallet'
import { createHWWallet } from './actions/createHWWallet'
import { createHWWalletWithHidden, createHWWalletWithoutHidden } from './actions/createHWWalletWithHidden'
import { createQrWalletWithFinalizeSteps } from './actions/createQrWalletWithFinalizeSteps'
import { createTonImportedWallet } from './actions/createTonImportedWallet'
import { followConnectedSite } from './actions/followConnectedSite'
import { followPreferredDeriveType } from './actions/followPreferredDeriveType'
import { getAutoSelectNetworkIdForAccount } from './actions/getAutoSelectNetworkIdForAccount'
import { initFromStorage } from './actions/initFromStorage'
import { readActiveAccount, readSceneInfo, readSelectedAccount, type Slot } from './actions/readSlots'
import { reloadActiveAccount } from './actions/reloadActiveAccount'
import { saveToStorage, type ChoiceOfSlot } from './actions/saveToStorage'
import { showAccountSelector } from './actions/showAccountSelector'
import { showChainSelector } from './actions/showChainSelector'
import {
  updateSelectedAccountDeriveType,
  updateSelectedAccountFocusedWallet,
  updateSelectedAccountForSingletonAccount,
  updateSelectedAccountNetwork,
} from './actions/slotChanges'
import { syncFromScene } from './actions/syncFromScene'
import { updateSelectedAccount } from './actions/updateSelectedAccount'
import { withFinalizeWalletSetupStep } from './actions/withFinalizeWalletSetupStep'
import { contextAtomMethod, useAccountSelectorContextData } from './atoms'

/** All that changes or stores what is chosen in a scene. */
export class ContextJotaiActionsAccountSelector extends ContextJotaiActionsBase {
  /**
   * readSelectedAccount expects the slot right after get, so the arrow drops the setter; passed
   * bare, the function would take the setter for its slot.
   */
  getSelectedAccount = contextAtomMethod((get, _set, slot: Slot) => readSelectedAccount(get, slot))
  getActiveAccount = contextAtomMethod((get, _set, slot: Slot) => readActiveAccount(get, slot))
  getCurrentSceneInfo = contextAtomMethod(async (get) => readSceneInfo(get))
  reloadActiveAccount = contextAtomMethod(reloadActiveAccount)

  updateSelectedAccount = contextAtomMethod(updateSelectedAccount)
  updateSelectedAccountFocusedWallet = contextAtomMethod(updateSelectedAccountFocusedWallet)
  updateSelectedAccountNetwork = contextAtomMethod(updateSelectedAccountNetwork)
  updateSelectedAccountDeriveType = contextAtomMethod(updateSelectedAccountDeriveType)
  updateSelectedAccountForSingletonAccount = contextAtomMethod(updateSelectedAccountForSingletonAccount)
  confirmAccountSelect = contextAtomMethod(confirmAccountSelect)
  getAutoSelectNetworkIdForAccount = contextAtomMethod(getAutoSelectNetworkIdForAccount)

  initFromStorage = contextAtomMethod(initFromStorage)
  saveToStorage = contextAtomMethod((get, _set, choice: ChoiceOfSlot) => saveToStorage(get, choice))
  syncFromScene = contextAtomMethod(syncFromScene)

  /**
   * Leaves the slot alone until accountSelectorStorageReadyAtom is set, so that no account is
   * picked before the stored choice can count. If the slot changes during the search, the search
   * starts again from the new choice.
   */
  autoSelectNextAccount = contextAtomMethod(autoSelectNextAccount)
  /**
   * With networkIds [a, b], a slot on b stays where it is. One on c moves only if c is not among
   * the slot's own networks or, where none are listed, no longer works; the fallback network is
   * tried first, then the default, then a.
   */
  autoSelectNetwork = contextAtomMethod(autoSelectNetwork)
  followConnectedSite = contextAtomMethod(followConnectedSite)
  followPreferredDeriveType = contextAtomMethod(followPreferredDeriveType)

  showAccountSelector = contextAtomMethod(showAccountSelector)
  showChainSelector = contextAtomMethod(showChainSelector)

  /**
   * The steps are handed on without get and set, so step functions that touch atoms must close
   * over a pair of their own, as those in createHDWallet do.
   */
  withFinalizeWalletSetupStep = contextAtomMethod(
    (_get, _set, steps: Parameters<typeof withFinalizeWalletSetupStep>[0]) =>
      withFinalizeWalletSetupStep(steps),
  )
  autoSelectToCreatedWallet = contextAtomMethod(autoSelectToCreatedWallet)
  addDefaultNetworkAccounts = contextAtomMethod(addDefaultNetworkAccounts)
  createHDWallet = contextAtomMethod(createHDWallet)
  createHWWallet = contextAtomMethod(createHWWallet)
  createHWHiddenWallet = contextAtomMethod(createHWHiddenWallet)
  createHWWalletWithHidden = contextAtomMethod(createHWWalletWithHidden)
  createHWWalletWithoutHidden = contextAtomMethod(createHWWalletWithoutHidden)
  createQrWalletWithFinalizeSteps = contextAtomMethod(createQrWalletWithFinalizeSteps)
  createTonImportedWallet = contextAtomMethod(createTonImportedWallet)
}

export const useAccountSelectorActions = createActionsHook({
  actions: new ContextJotaiActionsAccountSelector(),
  useContextData: useAccountSelectorContextData,
})
