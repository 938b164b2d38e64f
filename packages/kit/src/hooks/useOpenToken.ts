import { useCallback } from 'react'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  aggregateTokensListMapAtom,
  tokenListMapAtom,
  useTokenListContextData,
} from '@kit/states/jotai/contexts/tokenList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetDetailRoutes, EModalRoutes } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'

/** Opens the page of a token of the account. */
export function useOpenToken({
  walletId,
  indexedAccountId,
  accountId,
  networkId,
}: Pick<HomeAccount, 'walletId' | 'indexedAccountId' | 'accountId' | 'networkId'>) {
  const navigation = useAppNavigation()
  const { store } = useTokenListContextData()
  return useCallback(
    (token: AccountToken) => {
      const { tokens: aggregateTokens } = store.get(aggregateTokensListMapAtom())[token.$key] ?? {}
      navigation.pushModal(EModalRoutes.MainModal, {
        screen: EModalAssetDetailRoutes.TokenDetails,
        params: {
          walletId,
          indexedAccountId,
          accountId: token.accountId ?? accountId,
          networkId: token.networkId,
          isAllNetworks: networkHelpers.isAllNetwork({ networkId }),
          tokenInfo: token,
          ...(aggregateTokens && { aggregateTokens, tokenMap: store.get(tokenListMapAtom()) }),
        },
      })
    },
    [navigation, store, walletId, indexedAccountId, accountId, networkId],
  )
}
