import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalFiatCryptoRoutes, EModalRoutes, type FiatCryptoParams } from '@shared/routes'
import { useAppNavigation } from '../useAppNavigation'
import { usePromiseResult } from '../usePromiseResult'

type Place = Pick<FiatCryptoParams, 'accountId'> & {
  networkId?: string
  /** Without it, any token of the network will do. */
  tokenAddress?: string
}

/** Ways to buy and sell for money. Each is missing where nothing is on offer, or while that isn't known. */
export function useFiatActions({ networkId, accountId, tokenAddress }: Place): {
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
      return { networkId, tokens: offer?.tokens ?? [] }
    },
    [networkId],
    { revalidateOnReconnect: true },
  )
  if (!networkId || result?.networkId !== networkId) return {}
  const tokens = result.tokens.filter(
    ({ address }) => tokenAddress === undefined || address.toLowerCase() === tokenAddress.toLowerCase(),
  )
  const params = { networkId, accountId, ...(tokenAddress !== undefined && { tokens }) }
  const { BuyModal, SellModal } = EModalFiatCryptoRoutes
  const buy = () => navigation.pushModal(EModalRoutes.FiatCryptoModal, { screen: BuyModal, params })
  const sell = () => {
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
