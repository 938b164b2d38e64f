import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const galleryAtomInitialValue: { galleryLastRoute: string | null } = { galleryLastRoute: null }

export const { target: galleryPersistAtom, use: useGalleryPersistAtom } = globalAtom({
  name: EAtomNames.galleryPersistAtom,
  initialValue: galleryAtomInitialValue,
  persist: true,
})

export const bannerCloseAtomInitialValue: { ids: string[] } = { ids: [] }

export const { target: bannerCloseIdsAtom, use: useBannerClosePersistAtom } = globalAtom({
  name: EAtomNames.bannerCloseIdsAtom,
  initialValue: bannerCloseAtomInitialValue,
  persist: true,
})

export const { target: appSideBarStatusAtom, use: useAppSideBarStatusAtom } = globalAtom<{
  isCollapsed?: boolean
}>({ name: EAtomNames.appSideBarStatusAtom, initialValue: {} })

/** What the background is at work with while the user has to wait, the latest last. */
export const { target: dialogLoadingAtom, use: useDialogLoadingAtom } = globalAtom<{ titles: string[] }>({
  name: EAtomNames.dialogLoadingAtom,
  initialValue: { titles: [] },
})
