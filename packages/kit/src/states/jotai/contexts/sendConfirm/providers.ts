/*
 * Ties the send confirmation's context to its named store and exports the root provider, the
 * mirror and the init data hook under names of their own.
 */
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextSendConfirm } from './atoms'

export const {
  useContextStoreInitData: useSendConfirmContextStoreInitData,
  RootProvider: SendConfirmRootProvider,
  ProviderMirror: SendConfirmProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.sendConfirm,
  Provider: ProviderJotaiContextSendConfirm,
})
