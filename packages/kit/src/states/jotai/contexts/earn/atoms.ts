import { atom } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EarnData } from '@background/dbs/simple/entities/SimpleDbEntityEarn'
import type { EarnPortfolioState } from '@kit/views/Earn/portfolio/EarnPortfolioState'
import { createJotaiContext } from '../../createJotaiContext'
import { fillEarnData } from './fillEarnData'

const context = createJotaiContext()
const { contextAtom } = context
export const {
  Provider: ProviderJotaiContextEarn,
  useContextData: useEarnContextData,
  contextAtomMethod,
  useContextAtom,
} = context

export const { atom: basicEarnAtom } = contextAtom<Required<EarnData>>({
  earnAccount: {},
  availableAssetsByType: {},
  recommendedTokens: [],
  banners: [],
  refreshTrigger: 0,
})

/** What was shown last has been read. */
export const { atom: earnStorageReadyAtom, use: useEarnStorageReadyAtom } = contextAtom(false)

const loadSaved = Symbol('loadSaved')

const wholeAtom = atom(
  (get) => ({ ...get(basicEarnAtom()), isMounted: get(earnStorageReadyAtom()) }),
  async (get, set, value: Required<EarnData> | typeof loadSaved) => {
    if (value !== loadSaved) {
      set(basicEarnAtom(), value)
      return
    }
    // Without it the pages begin empty, and read everything anew.
    const { earn } = backgroundApiProxy.simpleDb
    const saved = await earn.getEarnData().catch(() => undefined)
    if (!saved) return
    set(basicEarnAtom(), (data) => fillEarnData({ data, saved }))
    set(earnStorageReadyAtom(), true)
    earn.updateEarnData(get(basicEarnAtom())).catch(() => undefined)
  },
)
wholeAtom.onMount = (set) => {
  void set(loadSaved)
}
export const earnAtom = () => wholeAtom
export const useEarnAtom = () => useContextAtom(wholeAtom)

/** A signature that lets a provider take tokens. */
export type EarnPermit = {
  signature: string
  /** In milliseconds. */
  expiredAt: number
  /** Counts the owner's signatures for this token: once one is used, the others of its number are void. */
  nonce: string
}

/** By account, network, token, provider, vault and amount. */
export const { atom: earnPermitCacheAtom, use: useEarnPermitCacheAtom } = contextAtom<
  Record<string, EarnPermit>
>({})

export const { atom: earnLoadingStatesAtom, use: useEarnLoadingStatesAtom } = contextAtom<
  Record<string, boolean>
>({})

/** By account, and the currency of the values. */
export const { atom: earnPortfolioInvestmentsAtom, use: useEarnPortfolioInvestmentsAtom } = contextAtom<
  Readonly<Record<string, EarnPortfolioState | undefined>>
>({})
