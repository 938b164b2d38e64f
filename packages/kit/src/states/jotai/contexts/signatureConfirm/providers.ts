/*
 * Ties the signature confirmation's context to its named store and exports the root provider, the
 * mirror and the init data hook under names of their own.
 */
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { createContextStoreProviders } from '../../createContextStoreProviders'
import { ProviderJotaiContextSignatureConfirm } from './atoms'

export const {
  useContextStoreInitData: useSignatureConfirmContextStoreInitData,
  RootProvider: SignatureConfirmRootProvider,
  ProviderMirror: SignatureConfirmProviderMirror,
} = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.signatureConfirm,
  Provider: ProviderJotaiContextSignatureConfirm,
})
