/*
 * Works out whether buying and selling can be offered for a network and token, and gives a
 * function for each that opens its modal. Answers fill `offers`, a map that all users of the hook
 * share. A render takes the fetched result if it belongs to the current network and else falls
 * back on that map; the tokens left after matching the address then decide by their flags which
 * functions come back.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EModalFiatCryptoRoutes, EModalRoutes, type FiatCryptoParams } from '@shared/routes'
import type { FiatToken } from '@shared/types/fiatCrypto'
import { useAppNavigation } from '../useAppNavigation'
import { usePromiseResult } from '../usePromiseResult'

type Place = Pick<FiatCryptoParams, 'accountId'> & {
  networkId?: string
  /** Without it, any token of the network will do. */
  tokenAddress?: string
}

/** By network: what was on offer last is shown at once. */
const offers = new Map<string, FiatToken[]>()

/**
 * The network's own answer wins even when it is empty, as `??` passes over only null and
 * undefined. With neither list fetched the result is undefined, which must stay distinct from an
 * empty list.
 */
const findLastOffer = (networkId: string): FiatToken[] | undefined =>
  offers.get(networkId) ??
  offers.get(presetNetworksMap.zodoradaz.id)?.filter((token) => token.networkId === networkId)

/** Ways to buy and sell for money. Each is missing where nothing is on offer, or while that isn't known. */
export function useFiatActions({ networkId, accountId, tokenAddress }: Place): {
  /** Nobody has answered yet. */
  isUnknown?: boolean
  onBuy?: () => void
  onSell?: () => void
} {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { result } = usePromiseResult(
    async () => {
      if (!networkId) return undefined
      const offer = await backgroundApiProxy.serviceFiatCrypto
        .getTokensList({ networkId })
        .catch(() => undefined)
      // A failed request leaves the map alone, so the last good offer survives it.
      if (offer) offers.set(networkId, offer.tokens)
      // The id goes along so that a render can tell a result of the network chosen before. After a
      // failure with nothing remembered, the list is empty and no longer unknown.
      return { networkId, tokens: offer?.tokens ?? findLastOffer(networkId) ?? [] }
    },
    [networkId],
    { revalidateOnReconnect: true },
  )
  if (!networkId) return {}
  const offered = result?.networkId === networkId ? result.tokens : findLastOffer(networkId)
  if (!offered) return { isUnknown: true }
  const tokens = offered.filter(
    ({ address }) => tokenAddress === undefined || address.toLowerCase() === tokenAddress.toLowerCase(),
  )
  const params = { networkId, accountId, ...(tokenAddress !== undefined && { tokens }) }
  const { BuyModal, SellModal } = EModalFiatCryptoRoutes
  const buy = () => navigation.pushModal(EModalRoutes.FiatCryptoModal, { screen: BuyModal, params })
  const sell = () => {
    // Checked at the press, so selling still shows for a watching account and the toast can say
    // why it stops.
    if (accountId && accountHelpers.isWatchingAccount({ accountId })) {
      Toast.message({
        title: formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account }),
      })
      return
    }
    navigation.pushModal(EModalRoutes.FiatCryptoModal, { screen: SellModal, params })
  }
  return {
    onBuy: tokens.some(({ canBuy }) => canBuy) ? buy : undefined,
    onSell: tokens.some(({ canSell }) => canSell) ? sell : undefined,
  }
}
