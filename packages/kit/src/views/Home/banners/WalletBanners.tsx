/*
 * Shows the server's banners as a carousel and remembers which ones the user closed. The local
 * store is the source of what is shown: it is read once before and once after syncing with the
 * server, and each time the closed banners are filtered out before the list goes into the shared
 * atom. Closing writes to the store first and then runs the same loading again. Each card reports
 * that it was viewed and passes a press on to the banner hook.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Carousel, focusRing, IconButton, Image, SizableText, XStack, YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { useWalletTopBannersAtom } from '@kit/states/jotai/contexts/accountOverview'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { WalletBanner } from '@shared/types/walletBanner'
import { useWalletBanner } from './useWalletBanner'

/**
 * The link and the close button are siblings, so a press on the button isn't also a press on the
 * banner.
 */
function BannerCard({ banner, onClose }: { banner: WalletBanner; onClose: () => unknown }) {
  const { id, title, description, src } = banner
  const { formatMessage } = useIntl()
  const { handleBannerOnPress } = useWalletBanner(useActiveAccount({ num: 0 }).activeAccount)
  // Logged on mount and when the id changes, not on each render. The void keeps the logger's
  // return value from being taken for a cleanup function.
  useEffect(() => void defaultLogger.wallet.walletBanner.walletBannerViewed({ bannerId: id }), [id])
  return (
    <XStack alignItems="center" height="$16" borderRadius="$3" bg="$bgSubdued">
      <XStack
        role="link"
        flex={1}
        minWidth={0}
        height="100%"
        alignItems="center"
        gap="$3"
        pl="$3"
        borderRadius="$3"
        focusVisibleStyle={focusRing}
        onPress={() => handleBannerOnPress(banner)}
      >
        {src && <Image src={src} size="$10" borderRadius="$2" />}
        <YStack flex={1} minWidth={0}>
          <SizableText size="$bodyMdMedium" numberOfLines={description ? 1 : 2}>
            {title}
          </SizableText>
          {description && (
            <SizableText size="$bodySm" color="$textSubdued" numberOfLines={2}>
              {description}
            </SizableText>
          )}
        </YStack>
      </XStack>
      <IconButton
        icon="CrossedSmallOutline"
        variant="tertiary"
        title={formatMessage({ id: ETranslations.global_close })}
        onPress={onClose}
      />
    </XStack>
  )
}

/** What the server has to tell. A closed one never comes back. */
export function WalletBanners() {
  const theme = useThemeVariant()
  const [{ banners }, setBanners] = useWalletTopBannersAtom()
  // The theme isn't read inside. It is a dependency so that a change of theme loads and syncs the
  // banners again.
  const { run } = usePromiseResult(async () => {
    const { serviceSetting, simpleDb } = backgroundApiProxy
    const show = async () => {
      const [stored, closed] = await Promise.all([
        simpleDb.walletBanner.getTopBanners(),
        simpleDb.walletBanner.getClosedForeverBanners(),
      ])
      // With a, b and c stored and b closed, a and c are shown in their stored order.
      setBanners({ banners: stored.filter(({ id }) => !closed[id]) })
    }
    // At once, so that the page doesn't move under the finger later.
    await show()
    // If this fails, the second reading doesn't happen and the banners from the first one stay.
    await serviceSetting.syncWalletBanners()
    await show()
  }, [theme, setBanners])
  // The atom's list can be empty because nothing is stored or because all were closed; both leave
  // no gap on the page.
  if (banners.length === 0) return null
  const close = async (bannerId: string) => {
    // Awaited before loading again, since the reading below has to find the banner among the
    // closed ones.
    await backgroundApiProxy.simpleDb.walletBanner.updateClosedForeverBanners({
      bannerId,
      closedForever: true,
    })
    // The first reading in there already drops the closed banner, so the card goes without waiting
    // for the server.
    await run()
  }
  return (
    <Carousel
      data={banners}
      renderItem={({ item }) => <BannerCard banner={item} onClose={() => close(item.id)} />}
      showPagination
    />
  )
}
