/*
 * Keeps two maps in one stored value: the accounts selected in each scene by slot, and address
 * types by scope and network. Reads go from the scene's id to its slots and give `undefined` where
 * a step is missing. Writes hand `setRawData` a function that copies the levels on the way to the
 * changed entry, so that what lies beside it stays.
 */
import type { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { EGlobalDeriveTypesScopes } from '@shared/enums/globalDeriveTypesScopes'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import type { SelectedAccount } from '@shared/types/selectedAccount'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Scene = { sceneName: EAccountSelectorSceneName; sceneUrl?: string }

/** By slot. */
export type SelectedAccountsMap = Record<number, SelectedAccount | undefined>

type AccountSelector = {
  /** By scene id. */
  selectorInfo?: Record<string, { selector: SelectedAccountsMap }>
  /** By scope and network. */
  globalDeriveTypesMap?: Partial<Record<EGlobalDeriveTypesScopes, Record<string, string>>>
}

/** What is chosen in each account selector, and the address type that the user prefers on each network. */
export class SimpleDbEntityAccountSelector extends SimpleDbEntityBase<AccountSelector> {
  readonly entityName = simpleDbEntityNames.accountSelector
  override readonly enableCache = true

  async getSelectedAccountsMap(scene: Scene): Promise<SelectedAccountsMap | undefined> {
    const sceneId = accountSelectorUtils.buildAccountSelectorSceneId(scene)
    return (await this.getRawData())?.selectorInfo?.[sceneId]?.selector
  }

  /**
   * `num` is split off first, so that the scene id is built from the scene alone, as it is when
   * saving.
   */
  async getSelectedAccount({ num, ...scene }: Scene & { num: number }): Promise<SelectedAccount | undefined> {
    return (await this.getSelectedAccountsMap(scene))?.[num]
  }

  async saveSelectedAccount({
    num,
    selectedAccount,
    ...scene
  }: Scene & { num: number; selectedAccount: SelectedAccount }): Promise<void> {
    const sceneId = accountSelectorUtils.buildAccountSelectorSceneId(scene)
    await this.setRawData((current) => {
      // Only the slot `num` is replaced: with `{ 0: a }` stored, saving `b` for slot 1 gives `{ 0:
      // a, 1: b }`. For a scene not seen before, the spread of `undefined` adds nothing and the
      // map starts with this slot.
      const selector = { ...current?.selectorInfo?.[sceneId]?.selector, [num]: selectedAccount }
      return { ...current, selectorInfo: { ...current?.selectorInfo, [sceneId]: { selector } } }
    })
  }

  async saveGlobalDeriveType({
    networkId,
    deriveType,
    eventEmitDisabled,
  }: {
    networkId: string
    deriveType: string
    eventEmitDisabled?: boolean
  }): Promise<void> {
    // Written under this one scope; types that are stored under other scopes are carried over
    // below.
    const scope = EGlobalDeriveTypesScopes.global
    const key = accountSelectorUtils.buildGlobalDeriveTypesMapKey({ networkId })
    await this.setRawData((current) => {
      const types = { ...current?.globalDeriveTypesMap?.[scope], [key]: deriveType }
      return { ...current, globalDeriveTypesMap: { ...current?.globalDeriveTypesMap, [scope]: types } }
    })
    // Comes after the awaited write, so a write that throws announces nothing. The event carries
    // no data, and is sent even if the type is the same as before.
    if (!eventEmitDisabled) appEventBus.emit(EAppEventBusNames.NetworkDeriveTypeChanged, undefined)
  }
}
