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
