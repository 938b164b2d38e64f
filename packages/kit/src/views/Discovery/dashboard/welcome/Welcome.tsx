/*
 * Lays up to five site logos over the pictures that come with the app and sets the title beneath.
 * The sites are paired with places by rank and then sorted by `order`, so the first site gets the
 * largest logo in the middle and later ones move outwards and shrink.
 */
import { Stack, XStack, YStack } from '@components/index'
import { useWebSiteHandler } from '@kit/hooks/useWebSiteHandler'
import type { DappItem } from '@shared/types/dappItem'
import { DashboardBanner } from '../banner/DashboardBanner'
import { DefaultTitle } from './DefaultTitle'
import { WelcomeItem } from './WelcomeItem'

/** The one in the middle comes first. */
const places = [
  { size: 64, order: 2, initialRotation: -4, maxOpacity: 1 },
  { size: 52, order: 1, initialRotation: 7, maxOpacity: 0.95 },
  { size: 52, order: 3, initialRotation: -8, maxOpacity: 0.95 },
  { size: 40, order: 0, initialRotation: -10, maxOpacity: 0.9 },
  { size: 40, order: 4, initialRotation: 9, maxOpacity: 0.9 },
]

/** For who has no bookmarks yet: what is here, and some sites to begin with. */
export function Welcome({ dapps }: { dapps: readonly DappItem[] }) {
  const openSite = useWebSiteHandler()
  // Places without a site drop out and leave no gap. Three sites get the orders 2, 1 and 3, so the
  // row reads second, first, third.
  const items = places.flatMap((place, index) => {
    const dApp = dapps[index]
    return dApp ? [{ ...place, dApp }] : []
  })
  // The logos lie in a layer over the whole banner, which is inert, so only they take a press.
  return (
    <YStack gap="$5" testID="dashboard-welcome">
      <Stack>
        <DashboardBanner />
        <XStack position="absolute" inset={0} alignItems="center" justifyContent="center" gap="$4">
          {items
            .toSorted((one, other) => one.order - other.order)
            .map(({ dApp, size, initialRotation, maxOpacity }) => (
              <WelcomeItem
                key={dApp.dappId}
                aria-label={dApp.name}
                logo={dApp.logo}
                size={size}
                borderRadius={size / 4}
                initialRotation={initialRotation}
                maxOpacity={maxOpacity}
                onPress={() => openSite({ dApp, shouldPopNavigation: false })}
              />
            ))}
        </XStack>
      </Stack>
      <DefaultTitle />
    </YStack>
  )
}
