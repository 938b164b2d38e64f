import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: bannerCloseIdsAtom, use: useBannerClosePersistAtom } = globalAtom<{ ids: string[] }>({
  name: EAtomNames.bannerCloseIdsAtom,
  initialValue: { ids: [] },
  persist: true,
})

/** What the background is at work with while the user has to wait, the latest last. */
export const { target: dialogLoadingAtom, use: useDialogLoadingAtom } = globalAtom<{ titles: string[] }>({
  name: EAtomNames.dialogLoadingAtom,
  initialValue: { titles: [] },
})

/** The sites whose requests wait until the user sees them, once for each request. */
export const { target: hiddenRequestsAtom, use: useHiddenRequestsAtom } = globalAtom<{ sites: string[] }>({
  name: EAtomNames.hiddenRequestsAtom,
  initialValue: { sites: [] },
})
