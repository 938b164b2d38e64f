/*
 * Reads and changes what the earn pages show, along with their signatures and loading flags.
 * Accounts, assets, tokens and banners go through `changeData`, which merges a change into the
 * atom and then passes it to the database. Until the saved data has been read, only the atom
 * changes; the loader beside the atoms then merges both and saves the result. Signatures, flags
 * and the refresh counter are changed in memory alone.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EarnAccountTotals, EarnData } from '@background/dbs/simple/entities/SimpleDbEntityEarn'
import type { EAvailableAssetsTypeEnum } from '@shared/enums/earn'
import type { EarnAvailableAsset, EarnBanner, EarnRecommendedToken } from '@shared/types/earn'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import {
  basicEarnAtom,
  contextAtomMethod,
  earnLoadingStatesAtom,
  earnPermitCacheAtom,
  earnStorageReadyAtom,
  useEarnContextData,
  type EarnPermit,
} from './atoms'

/** All accounts of one indexed account share an entry on each network. */
export const buildEarnAccountsKey = ({
  accountId = '',
  indexAccountId,
  networkId,
}: {
  /**
   * Used only when `indexAccountId` is missing or empty. With neither, the key starts with the
   * dash.
   */
  accountId?: string
  indexAccountId?: string
  networkId: string
}): string => `${indexAccountId || accountId}-${networkId}`

/** A signature for one provider or vault is worth nothing to another one. */
type EarnPermitKey = {
  accountId: string
  networkId: string
  tokenAddress: string
  provider: string
  vault?: string
  /** As it was signed. */
  amount: string
}

/**
 * JSON quotes the parts, so none can run into the next. The closing bracket makes the key usable
 * as a prefix in `removePermitCache`: that of token `0xa` doesn't match that of `0xab`. Lower case
 * lets both spellings of an address meet.
 */
const keyOfToken = ({ accountId, networkId, tokenAddress }: Omit<EarnPermitKey, 'provider' | 'amount'>) =>
  JSON.stringify([accountId, networkId, tokenAddress.toLowerCase()])
/**
 * A missing vault equals an empty one. The amount is compared as text, so "5" and "5.0" are
 * separate entries.
 */
const keyOfPermit = ({ provider, vault = '', amount, ...token }: EarnPermitKey) =>
  keyOfToken(token) + JSON.stringify([provider.toLowerCase(), vault.toLowerCase(), amount])

/**
 * The merge is shallow: a field in `changes` replaces the old one whole. Whoever changes one entry
 * of a record must copy the others in.
 */
const changeData = contextAtomMethod((get, set, changes: Partial<EarnData>) => {
  set(basicEarnAtom(), (data) => ({ ...data, ...changes }))
  // Before that, it would replace what isn't read yet.
  if (!get(earnStorageReadyAtom())) return
  // The next start shows it at once, or begins empty.
  backgroundApiProxy.simpleDb.earn.updateEarnData(changes).catch(() => undefined)
})

class ContextJotaiActionsEarn extends ContextJotaiActionsBase {
  getAvailableAssetsByType = contextAtomMethod(
    (get, _set, type: EAvailableAssetsTypeEnum): EarnAvailableAsset[] =>
      get(basicEarnAtom()).availableAssetsByType[type] ?? [],
  )
  updateAvailableAssetsByType = contextAtomMethod(
    (get, set, type: EAvailableAssetsTypeEnum, assets: EarnAvailableAsset[]) => {
      // The lists of the other types are copied along, as `changeData` would drop them otherwise.
      const { availableAssetsByType } = get(basicEarnAtom())
      changeData.call(set, { availableAssetsByType: { ...availableAssetsByType, [type]: assets } })
    },
  )

  /** By `buildEarnAccountsKey`. */
  getEarnAccount = contextAtomMethod(
    (get, _set, key: string): EarnAccountTotals | undefined => get(basicEarnAtom()).earnAccount[key],
  )
  updateEarnAccounts = contextAtomMethod(
    (get, set, { key, earnAccount }: { key: string; earnAccount: EarnAccountTotals }) =>
      changeData.call(set, { earnAccount: { ...get(basicEarnAtom()).earnAccount, [key]: earnAccount } }),
  )

  getRecommendedTokens = contextAtomMethod((get) => get(basicEarnAtom()).recommendedTokens)
  updateRecommendedTokens = contextAtomMethod((_get, set, recommendedTokens: EarnRecommendedToken[]) =>
    changeData.call(set, { recommendedTokens }),
  )
  getBanners = contextAtomMethod((get) => get(basicEarnAtom()).banners)
  updateBanners = contextAtomMethod((_get, set, banners: EarnBanner[]) => changeData.call(set, { banners }))

  /** Nothing is there to be shown yet. */
  isDataIncomplete = contextAtomMethod((get): boolean => {
    // True while either is empty. Only the keys of the assets count, so a type whose list came
    // back empty is no longer missing.
    const { recommendedTokens, availableAssetsByType } = get(basicEarnAtom())
    return recommendedTokens.length === 0 || Object.keys(availableAssetsByType).length === 0
  })

  /** Whatever depends on `refreshTrigger` is read anew. */
  triggerRefresh = contextAtomMethod((_get, set) =>
    set(basicEarnAtom(), ({ refreshTrigger, ...data }) => ({ ...data, refreshTrigger: refreshTrigger + 1 })),
  )

  /**
   * An expired entry is passed over but stays in the cache. At exactly `expiredAt` it no longer
   * counts.
   */
  getPermitCache = contextAtomMethod((get, _set, key: EarnPermitKey): EarnPermit | undefined => {
    const permit = get(earnPermitCacheAtom())[keyOfPermit(key)]
    return permit && permit.expiredAt > Date.now() ? permit : undefined
  })
  /**
   * Taking the permit's three fields out leaves the fields of the key. A newer signature for the
   * same key replaces the older one.
   */
  updatePermitCache = contextAtomMethod(
    (_get, set, { signature, expiredAt, nonce, ...key }: EarnPermitKey & EarnPermit) =>
      set(earnPermitCacheAtom(), (permits) => ({
        ...permits,
        [keyOfPermit(key)]: { signature, expiredAt, nonce },
      })),
  )
  /** One has been used: those for other amounts are void, too. */
  removePermitCache = contextAtomMethod(
    (_get, set, token: Pick<EarnPermitKey, 'accountId' | 'networkId' | 'tokenAddress'>) =>
      set(earnPermitCacheAtom(), (permits) =>
        Object.fromEntries(Object.entries(permits).filter(([key]) => !key.startsWith(keyOfToken(token)))),
      ),
  )

  /**
   * A key that was never set reads as not loading.
   */
  getLoadingState = contextAtomMethod(
    (get, _set, key: string): boolean => get(earnLoadingStatesAtom())[key] ?? false,
  )
  setLoadingState = contextAtomMethod((_get, set, key: string, isLoading: boolean) =>
    set(earnLoadingStatesAtom(), (states) => ({ ...states, [key]: isLoading })),
  )
}

/**
 * One instance can serve every store, since its methods work on the `get` and `set` they are
 * given.
 */
export const useEarnActions = createActionsHook({
  actions: new ContextJotaiActionsEarn(),
  useContextData: useEarnContextData,
})
