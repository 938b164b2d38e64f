/*
 * Hands signing over to the wallet that holds the keys, through `serviceDappSide` in the
 * background. Both signing methods first fetch the vault's account, then pass it on with the
 * network id and the params as they came, so no key is touched here. Accounts of this kind can't
 * be prepared through the keyring.
 */
import { KelvraInternalError } from '@shared/errors'
import type { SignedTx } from '@shared/types/signedTx'
import type { PreparedAccount, SignMessageParams, SignTransactionParams } from '../types'
import type { VaultBase } from '../VaultBase'
import { EVaultKeyringTypes } from './EVaultKeyringTypes'
import { KeyringBase } from './KeyringBase'

/** Accounts whose keys are in another wallet. */
export class KeyringExternalBase<Vault extends VaultBase = VaultBase> extends KeyringBase<Vault> {
  override readonly keyringType = EVaultKeyringTypes.external

  override signMessage(params: SignMessageParams): Promise<string[]> {
    return this.baseSignMessageByExternalWallet(params)
  }

  override signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    return this.baseSendTransactionByExternalWallet(params)
  }

  async baseSignMessageByExternalWallet(params: SignMessageParams): Promise<string[]> {
    const { networkId, backgroundApi, vault } = this
    const account = await vault.getAccount()
    return backgroundApi.serviceDappSide.signMessage({ account, networkId, params })
  }

  /** The other wallet sends what it signs. */
  async baseSendTransactionByExternalWallet(params: SignTransactionParams): Promise<SignedTx> {
    const { networkId, backgroundApi, vault } = this
    const account = await vault.getAccount()
    return backgroundApi.serviceDappSide.sendTransaction({ account, networkId, params })
  }

  /**
   * Replaces the base's `NotImplemented` with an error that names the way to go. Being async, it
   * rejects the promise rather than throwing at the call.
   */
  override async prepareAccounts(): Promise<PreparedAccount[]> {
    throw new KelvraInternalError(
      'prepareAccounts is not supported for external accounts, use serviceAccount directly',
    )
  }
}
