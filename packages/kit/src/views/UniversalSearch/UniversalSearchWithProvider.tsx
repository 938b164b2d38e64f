import { TokenListViewProvider } from '@kit/components/TokenListView/TokenListViewProvider'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { DiscoveryBrowserProviderMirror } from '@kit/states/jotai/contexts/discoveryBrowser'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import { UniversalSearchProviderMirror } from '@kit/states/jotai/contexts/universalSearch'
import { UniversalSearch, type UniversalSearchProps } from './UniversalSearch'

/** Among the tokens that the home page holds already. */
function SearchOfHome(props: UniversalSearchProps) {
  const { account } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <HomeTokenListProviderMirrorWrapper accountId={account?.id ?? ''}>
      <TokenListViewProvider>
        <UniversalSearch {...props} />
      </TokenListViewProvider>
    </HomeTokenListProviderMirrorWrapper>
  )
}

/** The search with all that it reads: the account of the home page, its tokens, the browser and recent searches. */
export const UniversalSearchWithProvider = (props: UniversalSearchProps) => (
  <HomeAccountSelectorProviderMirror>
    <DiscoveryBrowserProviderMirror>
      <UniversalSearchProviderMirror>
        <SearchOfHome {...props} />
      </UniversalSearchProviderMirror>
    </DiscoveryBrowserProviderMirror>
  </HomeAccountSelectorProviderMirror>
)
