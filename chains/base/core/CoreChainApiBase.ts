/*
 * Gives the operations of CoreChainApi a default that rejects with NotImplemented, so that a
 * chain's class overrides just what it supports. The methods are async, so the error reaches
 * callers as a rejected promise and not as a synchronous throw. CoreChainScopeBase finds a
 * function under each of these names and passes the rejection on.
 */
import { NotImplemented } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import type {
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetAddressFromPublicParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
  CoreChainApi,
} from './types'

/** What a chain's own class doesn't override, the chain doesn't offer. */
export class CoreChainApiBase implements CoreChainApi {
  async getExportedSecretKey(_params: CoreApiGetExportedSecretKeyParams): Promise<string> {
    throw new NotImplemented()
  }

  async getPrivateKeys(_params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    throw new NotImplemented()
  }

  async signTransaction(_params: CoreApiSignTransactionParams): Promise<SignedTx> {
    throw new NotImplemented()
  }

  /**
   * SingleKeyChainSoftware implements or demands the other operations but not this one, so its
   * subclasses reject messages until they override it.
   */
  async signMessage(_params: CoreApiSignMessageParams): Promise<string> {
    throw new NotImplemented()
  }

  async getAddressFromPrivate(_params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    throw new NotImplemented()
  }

  async getAddressFromPublic(_params: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress> {
    throw new NotImplemented()
  }

  async getAddressesFromHd(
    _params: CoreApiGetAddressesFromHdParams,
  ): Promise<{ addresses: CoreApiAddress[] }> {
    throw new NotImplemented()
  }
}
