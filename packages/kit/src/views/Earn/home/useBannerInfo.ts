import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { useEarnActions, useEarnAtom } from '@kit/states/jotai/contexts/earn'

/** The server has other pictures for each theme. */
export function useBannerInfo() {
  const theme = useThemeVariant()
  const actions = useEarnActions()
  const [{ banners }] = useEarnAtom()
  usePromiseResult(async () => {
    const { serviceStaking } = backgroundApiProxy
    try {
      await serviceStaking.clearEarnHomePageBannerListCache()
      actions.current.updateBanners(await serviceStaking.fetchEarnHomePageBannerList())
    } catch {
      // Those that are there stay.
    }
  }, [theme, actions])
  return { earnBanners: banners }
}
