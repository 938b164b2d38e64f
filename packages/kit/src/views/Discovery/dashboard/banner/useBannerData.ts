/*
 * Turns the served banners into items for the Banner component and leaves out those whose ids are
 * in the persisted list. Closing only ever adds ids to it.
 */
import { useBannerClosePersistAtom } from '@background/states/atoms'
import { useMedia, type BannerItem } from '@components/index'
import type { DiscoveryHomePage } from '@shared/types/dappItem'

type ServedBanner = DiscoveryHomePage['banners'][number]

/** What the user has closed stays closed. */
export function useBannerData(banners: readonly ServedBanner[]) {
  const [{ ids }, setClosed] = useBannerClosePersistAtom()
  const { gtMd } = useMedia()
  // Building on `before` keeps closings in quick succession from undoing each other. The set drops
  // repeats, and an empty id is never stored, as it would hide every banner without one.
  const close = (closed: readonly string[]) =>
    setClosed((before) => ({ ids: [...new Set([...before.ids, ...closed.filter(Boolean)])] }))

  const data = banners
    .filter(({ bannerId }) => !ids.includes(bannerId))
    .map((banner) => ({
      ...banner,
      imgUrl: banner.src,
      title: banner.title ?? '',
      titleTextProps: { maxWidth: '$96', size: gtMd ? '$heading2xl' : '$headingLg' },
    })) satisfies BannerItem[]
  return {
    data,
    hasActiveBanners: data.length > 0,
    closeBanner: (bannerId: string) => close([bannerId]),
    closeAllBanners: () => close(banners.map(({ bannerId }) => bannerId)),
  }
}
