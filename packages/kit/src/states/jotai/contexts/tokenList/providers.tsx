import type { ReactNode } from 'react'
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextTokenList as Provider } from './atoms'

/** The tokens of the account on the home page. */
export const {
  useContextStoreInitData: useHomeTokenListContextStoreInitData,
  RootProvider: HomeTokenListRootProvider,
  ProviderMirror: HomeTokenListProviderMirror,
} = createContextStoreProviders({ storeName: EJotaiContextStoreNames.homeTokenList, Provider })

/** Those of an address that was opened from a link. */
export const {
  useContextStoreInitData: useUrlAccountHomeTokenListContextStoreInitData,
  RootProvider: UrlAccountHomeTokenListProvider,
  ProviderMirror: UrlAccountHomeTokenListProviderMirror,
} = createContextStoreProviders({ storeName: EJotaiContextStoreNames.urlAccountHomeTokenList, Provider })

/** For pages that are opened for either account. */
export const HomeTokenListProviderMirrorWrapper = ({
  accountId,
  children,
}: {
  accountId?: string
  children?: ReactNode
}) => {
  const isUrlAccount = accountHelpers.isUrlAccountFn({ accountId })
  const Mirror = isUrlAccount ? UrlAccountHomeTokenListProviderMirror : HomeTokenListProviderMirror
  return <Mirror>{children}</Mirror>
}
