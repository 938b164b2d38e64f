/*
 * Completes a token of which the account has none: once its tab is in focus the rest of the token
 * is fetched, and children is called with a whole tab. Without an account id a notice about the
 * missing address is shown instead.
 */
import { useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useFocusedTab, useTabNameContext } from '@components/index'
import { EmptyAddress } from '@kit/components/AccountSelector'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { AnyTokenTab, TokenTab } from './TokenTab'

/** An asset on a network on which the account has none of it, or not even an address. */
export function UnheldToken({ tab, children }: { tab: AnyTokenTab; children: (tab: TokenTab) => ReactNode }) {
  const { name, accountId, networkId, token } = tab
  const isOpen = useFocusedTab() === useTabNameContext()
  // Null when it can't be had.
  const [info, setInfo] = useState<TokenInfo | null>()
  const { run } = usePromiseResult(async () => {
    // A tab out of sight asks for nothing, and what was fetched isn't asked for again. Null is let
    // through, so a retry works.
    if (!isOpen || info) return
    const query = { accountId: '', networkId, tokenIdOnNetwork: token.address }
    setInfo(await backgroundApiProxy.serviceToken.getToken(query))
  }, [isOpen, networkId, token.address])
  if (!accountId) return <EmptyAddress networkId={networkId} networkName={name} />
  if (!info) return <PageLoading isLoading={info === undefined} onRetry={run} />
  // Later fields win: the risk level of 0 stands if neither token nor info brings one, and an
  // empty logo in info gives way to the token's.
  return children({
    ...tab,
    token: { riskLevel: 0, ...token, ...info, networkId, logoURI: info.logoURI || token.logoURI },
  })
}
