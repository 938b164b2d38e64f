/*
 * Collects the tokens that count as risky now and those the user has unblocked, and lets each be
 * switched. The list is read from the store without subscribing to it, and switches are laid over
 * it in local state, so a row gets its new button without moving or vanishing.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  allTokenListAtom,
  riskyTokenListAtom,
  useTokenListContextData,
} from '@kit/states/jotai/contexts/tokenList'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountToken } from '@shared/types/serverToken'

/** Tokens that the user has taken out of the risky ones. */
async function findTrustedTokens(tokens: AccountToken[]): Promise<AccountToken[]> {
  const { serviceToken } = backgroundApiProxy
  // One request per network is enough: ten tokens on two networks lead to two calls.
  const networkIds = [...new Set(tokens.map(({ networkId }) => networkId))]
  const choices = await Promise.all(
    networkIds.map(
      async (networkId) => [networkId, await serviceToken.getRiskChoices({ networkId })] as const,
    ),
  )
  const trusted = new Map(choices.map(([networkId, { unblockedTokens }]) => [networkId, unblockedTokens]))
  return tokens.filter(({ networkId, address }) => {
    // The choices are looked up by normalized address, so a token's address has to go through the
    // same function first.
    const key = normalizeTokenContractAddress({ networkId, contractAddress: address })
    return trusted.get(networkId)?.[key]
  })
}

/** The suspicious tokens of the account. They keep their places while the page is open. */
export function useRiskTokens() {
  const { store } = useTokenListContextData()
  const [changes, setChanges] = useState<Record<string, boolean | undefined>>({})
  const { result } = usePromiseResult(async () => {
    const { riskyTokens } = store.get(riskyTokenListAtom())
    const riskyKeys = new Set(riskyTokens.map(({ $key }) => $key))
    // Tokens already among the risky ones are left out, or a $key could stand in the list twice,
    // and the rows are keyed by it.
    const others = store.get(allTokenListAtom()).tokens.filter(({ $key }) => !riskyKeys.has($key))
    const trusted = await findTrustedTokens(others)
    return [
      ...riskyTokens.map((token) => ({ token, isBlocked: true })),
      ...trusted.map((token) => ({ token, isBlocked: false })),
    ]
  }, [store])

  const toggle = ({ $key, networkId, address: tokenAddress }: AccountToken, isBlocked: boolean) =>
    tryWithToast(async () => {
      await backgroundApiProxy.serviceToken.setTokenBlocked({ networkId, tokenAddress, isBlocked })
      // Reached only once the background has taken the change; after an error the button stays as
      // it was, and no event goes out.
      setChanges((current) => ({ ...current, [$key]: isBlocked }))
      appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
    })
  // A switch to false must win too, hence ?? and not ||: a token loaded as true and then unblocked
  // has false in changes and is shown as false.
  return {
    tokens: result?.map(({ token, isBlocked }) => ({ token, isBlocked: changes[token.$key] ?? isBlocked })),
    toggle,
  }
}
