/*
 * Puts the account selector's functions, which live in their own modules under `selector`, behind
 * one background service. The class holds no state or logic of its own: a call is passed on to the
 * function of that module. Two methods are written out and hand over only their argument. The
 * others are fields made by `forScreens`, which receives the function while the service is being
 * constructed.
 */
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { buildAccountsListData } from './selector/buildAccountsListData'
import { buildActiveAccountInfo } from './selector/buildActiveAccountInfo'
import { getAccountsListSectionData } from './selector/getAccountsListSectionData'
import { getFocusedWalletInfo } from './selector/getFocusedWalletInfo'
import {
  fixDeriveTypesForInitAccountSelectorMap,
  getGlobalDeriveType,
  saveGlobalDeriveType,
} from './selector/globalDeriveTypes'
import { mergeHomeDataToSwapMap } from './selector/mergeHomeDataToSwapMap'
import { shouldSyncWithHome } from './selector/shouldSyncWithHome'
import type { SelectorSlot } from './selector/shouldSyncWithHome'

/** Serves the places where an account is chosen. Each keeps its own choice. */
export class ServiceAccountSelector extends ServiceBase {
  @backgroundMethod()
  shouldSyncWithHome(slot: SelectorSlot) {
    // Inside the body the bare name means the imported function, not this method, so this is no
    // recursion. Written with `this.` it would call itself without end.
    return shouldSyncWithHome(slot)
  }

  mergeHomeDataToSwapMap = this.forScreens(mergeHomeDataToSwapMap)

  @backgroundMethod()
  async shouldUseGlobalDeriveType(scene: { sceneName: EAccountSelectorSceneName }): Promise<boolean> {
    return accountSelectorUtils.isSceneUseGlobalDeriveType(scene)
  }

  getGlobalDeriveType = this.forScreens(getGlobalDeriveType)
  saveGlobalDeriveType = this.forScreens(saveGlobalDeriveType)
  fixDeriveTypesForInitAccountSelectorMap = this.forScreens(fixDeriveTypesForInitAccountSelectorMap)
  getFocusedWalletInfo = this.forScreens(getFocusedWalletInfo)
  buildAccountSelectorAccountsListData = this.forScreens(buildAccountsListData)
  getAccountSelectorAccountsListSectionData = this.forScreens(getAccountsListSectionData)
  buildActiveAccountInfoFromSelectedAccount = this.forScreens(buildActiveAccountInfo)
}
