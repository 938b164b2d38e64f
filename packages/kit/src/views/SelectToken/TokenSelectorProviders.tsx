/*
 * Nests the home account selector mirror, the home token list mirror for the given accountId and
 * the token list view provider around its children. TokenSelector and AggregateTokenSelector read
 * token list atoms, so their pages are wrapped in it.
 */
import type { ReactNode } from 'react'
import { TokenListViewProvider } from '@kit/components/TokenListView/TokenListViewProvider'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'

/** The lists that the home page shows, without loading them again. */
export const TokenSelectorProviders = ({
  accountId,
  children,
}: {
  accountId: string
  children: ReactNode
}) => (
  <HomeAccountSelectorProviderMirror>
    <HomeTokenListProviderMirrorWrapper accountId={accountId}>
      <TokenListViewProvider>{children}</TokenListViewProvider>
    </HomeTokenListProviderMirrorWrapper>
  </HomeAccountSelectorProviderMirror>
)
