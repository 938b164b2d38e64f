import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextApprovalList } from './atoms'

/** The approvals of the account on the home page. */
export const {
  useContextStoreInitData: useHomeApprovalListContextStoreInitData,
  RootProvider: HomeApprovalListRootProvider,
  ProviderMirror: HomeApprovalListProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.homeApprovalList,
  Provider: ProviderJotaiContextApprovalList,
})
