/*
 * Gives the account selector's log calls a typed home, one scene per concern. A caller goes
 * through a scene field of the scope, and the method shapes its arguments into a return value,
 * which is the record its decorator works on. Three methods go to the local log and the others to
 * the console. The auto-select scene has no methods of its own yet still holds a place in the
 * scope.
 */
import { BaseScene, BaseScope, EScopeName, LogToConsole, LogToLocal } from '../base'

class AccountSelectorRenderScene extends BaseScene {
  @LogToConsole() selectAccount(value: unknown) {
    return value
  }

  @LogToConsole() showAccountSelector(value: unknown) {
    // The label tells this record apart from that of selectAccount, which returns its bare value.
    return ['showAccountSelector', value]
  }
}

type Selector = { num: number; sceneName: string; sceneUrl?: string }
type WithId = { id: string }

class AccountSelectorPerfScene extends BaseScene {
  @LogToLocal() showAccountSelector(selector: Selector) {
    return selector
  }

  @LogToConsole() buildAccountSelectorAccountsListData(params: {
    focusedWallet?: string
    othersNetworkId?: string
    linkedNetworkId?: string
    deriveType?: string
  }) {
    return params
  }

  @LogToConsole() renderAccountEditOptions({
    wallet,
    indexedAccount,
    account,
  }: {
    wallet?: WithId
    indexedAccount?: WithId
    account?: WithId
  }) {
    // Wallets and accounts are cut down to their ids, so nothing else they carry reaches the
    // console. An absent one gives undefined: with just a wallet of id "w1" the record holds
    // walletId "w1" and two undefined ids.
    return { walletId: wallet?.id, indexedAccountId: indexedAccount?.id, accountId: account?.id }
  }
}

class AccountSelectorStorageScene extends BaseScene {
  @LogToLocal() syncFromScene(selector: Selector) {
    return selector
  }
}

class AccountSelectorAutoSelectScene extends BaseScene {}

export class AccountSelectorScope extends BaseScope {
  /**
   * Field initialisers run from top to bottom, so the name is already set when createScene is
   * first called.
   */
  readonly scopeName = EScopeName.accountSelector
  readonly render = this.createScene('render', AccountSelectorRenderScene)
  readonly perf = this.createScene('perf', AccountSelectorPerfScene)
  readonly storage = this.createScene('storage', AccountSelectorStorageScene)
  readonly autoSelect = this.createScene('autoSelect', AccountSelectorAutoSelectScene)
}
