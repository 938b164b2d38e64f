/*
 * Offers the functions of this folder as methods of the account service. Most methods only pass
 * their arguments on and add the service's own `backgroundApi`; it is spread in last, so a value
 * from the caller can't replace it. The validation works on a vault directly, and
 * shouldDeleteCredential is taken over unchanged. The rules for importing, storing and asking for
 * the password are in the functions themselves.
 */
import type { GeneralInput, GeneralInputValidation } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountPreparation } from '../preparation/ServiceAccountPreparation'
import { addExternalAccount } from './addExternalAccount'
import { addImportedAccount } from './addImportedAccount'
import { addImportedAccountWithCredential } from './addImportedAccountWithCredential'
import { addWatchingAccount } from './addWatchingAccount'
import { getHyperLiquidAgentCredential, prepareHyperLiquidAgentCredential } from './agentCredentials'
import { cleanupOrphanedHyperLiquidAgentCredentials } from './cleanupOrphanedHyperLiquidAgentCredentials'
import { restoreImportedAccountByInput, restoreWatchingAccountByInput } from './restoreAccountByInput'
import { shouldDeleteCredential } from './shouldDeleteCredential'

/** Accounts that stand alone: from a key, from an address, or in another wallet. And the keys of trading agents. */
export class ServiceAccountImported extends ServiceAccountPreparation {
  /**
   * Has the chain's vault turn the key into hex first, then goes the same way as
   * addImportedAccountWithCredential.
   */
  @backgroundMethod()
  addImportedAccount(args: DelegatedArgs<typeof addImportedAccount>) {
    return addImportedAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Starts one step later than addImportedAccount, with a key that is hex already. It also takes a
   * fallback name, an expected address and `skipEventEmit`, which the other doesn't offer.
   */
  @backgroundMethod()
  addImportedAccountWithCredential(args: DelegatedArgs<typeof addImportedAccountWithCredential>) {
    return addImportedAccountWithCredential({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Passes no credential to the database, so no key is stored with these accounts.
   */
  @backgroundMethod()
  addWatchingAccount(args: DelegatedArgs<typeof addWatchingAccount>) {
    return addWatchingAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * The vault is made for the network alone, so input can be checked before any wallet or account
   * exists for it. `networkId` only picks the vault and isn't part of what is validated.
   */
  @backgroundMethod()
  async validateGeneralInputOfImporting({
    networkId,
    ...input
  }: GeneralInput & { networkId: string }): Promise<GeneralInputValidation> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.validateGeneralInput(input)
  }

  restoreImportedAccountByInput(args: DelegatedArgs<typeof restoreImportedAccountByInput>) {
    return restoreImportedAccountByInput({ ...args, backgroundApi: this.backgroundApi })
  }

  restoreWatchingAccountByInput(args: DelegatedArgs<typeof restoreWatchingAccountByInput>) {
    return restoreWatchingAccountByInput({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Expects the result of a connection that was already made; it doesn't connect by itself.
   */
  @backgroundMethod()
  addExternalAccount(args: DelegatedArgs<typeof addExternalAccount>) {
    return addExternalAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Stores nothing: the caller gets the credential together with the password and hands both to
   * the database.
   */
  prepareHyperLiquidAgentCredential(args: DelegatedArgs<typeof prepareHyperLiquidAgentCredential>) {
    return prepareHyperLiquidAgentCredential({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Asks for the password on each call, because the database is given it to read the key.
   */
  getHyperLiquidAgentCredential(args: DelegatedArgs<typeof getHyperLiquidAgentCredential>) {
    return getHyperLiquidAgentCredential({ ...args, backgroundApi: this.backgroundApi })
  }

  cleanupOrphanedHyperLiquidAgentCredentials(
    args: DelegatedArgs<typeof cleanupOrphanedHyperLiquidAgentCredentials>,
  ) {
    return cleanupOrphanedHyperLiquidAgentCredentials({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Needs nothing but its arguments, so there is no `backgroundApi` to add. As a field it sits on
   * the instance, and a subclass can't reach it through `super`.
   */
  shouldDeleteCredential = shouldDeleteCredential
}
