/*
 * Lets the user switch providers on and off, for bridges or for swaps as `isBridge` says. The page
 * asks the service to refresh its providers and reads the lists from the notification atom.
 * `ProviderList` starts its own state from that list; each change goes into this state first and
 * to the service after it. When something was changed, closing the page refreshes the offers.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { Accordion, Empty, Page, SizableText } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import { useRefreshOffers } from '../hooks/useRefreshOffers'
import ProviderFold from './ProviderManageComponent'

/** Who is away for a while stays in the list, so that the user's choice outlives it. */
const isThere = ({ supportNetworks }: SwapProviderManagerItem) => supportNetworks.length > 0

function ProviderList({
  initial,
  isBridge,
  onChange,
}: {
  /**
   * Read once, when the list mounts. What the atom brings later doesn't reach the state below, so
   * the page has to hold this component back until it is ready.
   */
  initial: SwapProviderManagerItem[]
  isBridge: boolean
  onChange: () => void
}) {
  const { formatMessage } = useIntl()
  // Quick changes build on each other, also while the first of them is still being stored.
  const [providers, setProviders] = useState(initial)
  const change = async (changed: SwapProviderManagerItem) => {
    // The provider's key tells who is meant, since `changed` is a new object.
    const isChanged = ({ providerInfo }: SwapProviderManagerItem) =>
      providerInfo.provider === changed.providerInfo.provider
    // Order and length stay the same: [a, b, c] with a changed b gives [a, b', c]. Providers that
    // `isThere` hides are part of it, so the service gets the whole list and not just what is on
    // the screen.
    const next = providers.map((provider) => (isChanged(provider) ? changed : provider))
    setProviders(next)
    // Told before the service has answered, so that a page closed in the meantime still refreshes
    // the offers.
    onChange()
    const { serviceSwap } = backgroundApiProxy
    const isKept = await tryWithToast(() => serviceSwap.updateSwapProviderManager(next, isBridge))
    if (!isKept) setProviders(providers)
  }
  return (
    <>
      <SizableText size="$bodyMd" color="$textSubdued" px="$5" pb="$2">
        {formatMessage({ id: ETranslations.swap_provider_manage_desc })}
      </SizableText>
      <Accordion type="multiple">
        {providers.filter(isThere).map((provider) => (
          <ProviderFold key={provider.providerInfo.provider} provider={provider} onChange={change} />
        ))}
      </Accordion>
    </>
  )
}

/** Who may be asked for offers, and on which networks. */
export function SwapProviderManagerPage({ isBridge }: { isBridge: boolean }) {
  const { formatMessage } = useIntl()
  const [{ swapProviderManager, bridgeProviderManager }] = useInAppNotificationAtom()
  // Set by the first change and never taken back, so a visit without a change asks for no new
  // offers.
  const [hasChanged, setHasChanged] = useState(false)
  const refreshOffers = useRefreshOffers()
  const { result, isLoading, run } = usePromiseResult(
    async () => {
      await backgroundApiProxy.serviceSwap.refreshSwapProviders()
      // Only says that the call came through; the providers themselves are read from the atom.
      return true
    },
    [],
    { watchLoading: true },
  )
  const providers = isBridge ? bridgeProviderManager : swapProviderManager
  // Goes by the networks and not by the length: a list whose providers all have none counts as
  // empty and gets the empty notice.
  const isAnyThere = providers.some(isThere)
  // Without the server, those it told of last can still be switched.
  const isReady = result || (isLoading === false && isAnyThere)
  const title = isBridge ? ETranslations.swap_provider_manage_bridge : ETranslations.swap_provider_manage_swap
  return (
    <Page scrollEnabled onClose={() => hasChanged && refreshOffers()}>
      <Page.Header title={formatMessage({ id: title })} />
      <Page.Body py="$2">
        {!isReady && <PageLoading isLoading={isLoading} onRetry={run} />}
        {isReady && isAnyThere && (
          <ProviderList initial={providers} isBridge={isBridge} onChange={() => setHasChanged(true)} />
        )}
        {isReady && !isAnyThere && (
          <Empty
            flex={1}
            icon="SwitchHorOutline"
            title={formatMessage({ id: ETranslations.swap_provider_manage_empty })}
          />
        )}
      </Page.Body>
    </Page>
  )
}
