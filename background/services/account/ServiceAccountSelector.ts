import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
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
@backgroundClass()
export class ServiceAccountSelector extends ServiceBase {
  @backgroundMethod()
  shouldSyncWithHome(slot: SelectorSlot) {
    return shouldSyncWithHome(slot)
  }

  @backgroundMethod()
  mergeHomeDataToSwapMap(args: DelegatedArgs<typeof mergeHomeDataToSwapMap>) {
    return mergeHomeDataToSwapMap({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async shouldUseGlobalDeriveType(scene: { sceneName: EAccountSelectorSceneName }): Promise<boolean> {
    return accountSelectorUtils.isSceneUseGlobalDeriveType(scene)
  }

  @backgroundMethod()
  getGlobalDeriveType(args: DelegatedArgs<typeof getGlobalDeriveType>) {
    return getGlobalDeriveType({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  saveGlobalDeriveType(args: DelegatedArgs<typeof saveGlobalDeriveType>) {
    return saveGlobalDeriveType({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  fixDeriveTypesForInitAccountSelectorMap(
    args: DelegatedArgs<typeof fixDeriveTypesForInitAccountSelectorMap>,
  ) {
    return fixDeriveTypesForInitAccountSelectorMap({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getFocusedWalletInfo(args: DelegatedArgs<typeof getFocusedWalletInfo>) {
    return getFocusedWalletInfo({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  buildAccountSelectorAccountsListData(args: DelegatedArgs<typeof buildAccountsListData>) {
    return buildAccountsListData({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountSelectorAccountsListSectionData(args: DelegatedArgs<typeof getAccountsListSectionData>) {
    return getAccountsListSectionData({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  buildActiveAccountInfoFromSelectedAccount(args: DelegatedArgs<typeof buildActiveAccountInfo>) {
    return buildActiveAccountInfo({ ...args, backgroundApi: this.backgroundApi })
  }
}
