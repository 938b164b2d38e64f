/*
 * Holds the scenes for wallets and accounts. What a scene's method returns is what gets recorded,
 * and its decorators decide whether that goes to the log file, to analytics or nowhere. Methods
 * therefore reduce what they are given to counts, ids or named fields where the rest has no place
 * in a log. One scene also keeps state between calls, to time the steps of creating accounts.
 */
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { BaseScene, BaseScope, EScopeName, LogToConsole, LogToLocal, LogToServer, pickFields } from '../base'

/**
 * The methods that take this return it whole, to the file and to analytics. A field added here is
 * therefore sent as well.
 */
type WalletBeingAdded = {
  isSoftwareWalletOnlyUser: boolean
} & (
  | { addMethod: 'CreateWallet'; details: { isBiometricSet: boolean; unbackedUp: boolean } }
  | { addMethod: 'ImportWallet'; details: { importType: string } }
  | {
      addMethod: 'ConnectHWWallet'
      details: {
        hardwareWalletType: 'Standard' | 'Hidden'
        deviceType?: string
        communication?: string
        firmwareVersions?: object
      }
    }
)

class WalletScene extends BaseScene {
  @LogToServer() @LogToLocal() addWalletStarted(wallet: WalletBeingAdded) {
    return wallet
  }

  @LogToServer() @LogToLocal() walletAdded(wallet: WalletBeingAdded & { status: 'success' | 'failure' }) {
    return wallet
  }

  @LogToServer() @LogToLocal() customNetworkAdded(network: { chainID: string }) {
    return network
  }

  @LogToLocal() fetchNetworkFromServer() {}

  @LogToLocal() insertServerNetwork(networks: readonly ServerNetwork[]) {
    // The number is enough; a long list would be cut at 3000 characters anyway.
    return { count: networks.length }
  }

  @LogToConsole() getServerNetworks(networks: readonly ServerNetwork[]) {
    return { count: networks.length }
  }

  @LogToLocal({ level: 'error' }) getServerNetworksError(error: unknown) {
    return error
  }
}

type AccountsBatch = {
  walletId?: string
  indexedAccountId?: string
  networkId?: string
  deriveType?: string
  indexes?: readonly number[]
  excludedIndexes?: object
}

/** What the callers have in hand may hold the password or the device's session as well. */
const pickBatch = (batch: AccountsBatch) =>
  pickFields(batch, 'walletId', 'indexedAccountId', 'networkId', 'deriveType', 'indexes', 'excludedIndexes')

type WalletAndAccount = { wallet?: { id: string }; indexedAccount?: { id: string } }

class BatchCreateAccountPerfScene extends BaseScene {
  /**
   * The type parameter lets callers pass an object with more fields than AccountsBatch names. They
   * must not be returned, hence pickBatch.
   */
  @LogToLocal() batchBuildAccountsStart<Batch extends AccountsBatch>(batch: Batch) {
    return pickBatch(batch)
  }

  @LogToLocal() addDefaultNetworkAccounts({ wallet, indexedAccount }: WalletAndAccount) {
    // Just the ids are taken, whatever else the two objects hold. A missing object leaves its id
    // undefined.
    return { walletId: wallet?.id, indexedAccountId: indexedAccount?.id }
  }

  @LogToLocal() addDefaultNetworkAccountsInService(params: { walletId?: string; indexedAccountId?: string }) {
    return pickFields(params, 'walletId', 'indexedAccountId')
  }
}

/** Steps of one creation, each with the time since its start in which nobody waited for the user. */
class CreateAccountPerfScene extends BaseScene {
  /**
   * Milliseconds of finished waits since the last start. There is one sum per scene, so two
   * creations at once would share it, and the later start would clear it for both.
   */
  private ignoredMs = 0
  /**
   * What elapsedMs gave when the current wait began; undefined while there is none.
   */
  private ignoringSince: number | undefined

  private timed(values: object = {}) {
    // With a wait from 200 to 1200 and a step at 1500, ignoredMs is 1000 and the step reports 500.
    // A wait that has not ended is not taken off yet.
    return { ...values, ms: this.elapsedMs() - this.ignoredMs }
  }

  @LogToLocal() prepareHdOrHwAccountsStart<Batch extends AccountsBatch>(batch: Batch) {
    // The clock and the sum start over together. A sum left from an earlier creation would make
    // the new times too short, even negative.
    this.resetTimestamp()
    this.ignoredMs = 0
    return pickBatch(batch)
  }

  @LogToLocal() prepareHdOrHwAccountsEnd<Batch extends AccountsBatch>(batch: Batch) {
    return this.timed(pickBatch(batch))
  }

  @LogToLocal() getCredentialsInfo() {
    return this.timed()
  }

  @LogToLocal() getAddressesFromHd() {
    return this.timed()
  }

  @LogToLocal() getAddressesFromHdDone() {
    return this.timed()
  }

  @LogToLocal() prepareAccountsStartBtc(batch: { networkId: string; indexes: readonly number[] }) {
    return this.timed(pickBatch(batch))
  }

  @LogToLocal() initBitcoinEccDone() {
    return this.timed()
  }

  ignoreDurationBegin(): void {
    // A second begin during a wait keeps the first time: begun at 200 and again at 500, ended at
    // 1200, it counts 1000. Waits don't nest, so the first end closes them all.
    this.ignoringSince ??= this.elapsedMs()
  }

  ignoreDurationEnd(): void {
    // An end without a begin adds nothing. The comparison is with undefined because a wait may
    // begin at 0.
    if (this.ignoringSince !== undefined) this.ignoredMs += this.elapsedMs() - this.ignoringSince
    this.ignoringSince = undefined
  }
}

/** The steps that touch secrets. None takes an argument, so that none can write one down. */
class SecretPerfScene extends BaseScene {
  /**
   * createLogFn returns at once for entries of this type, so these steps reach neither the file
   * nor analytics.
   */
  @LogToConsole() decodePassword() {}
  @LogToConsole() decodePasswordDone() {}
  @LogToConsole() keyFromPasswordAndSalt() {}
  @LogToConsole() keyFromPasswordAndSaltDone() {}
  @LogToConsole() decryptAES() {}
  @LogToConsole() decryptAESDone() {}
  @LogToConsole() decryptHdCredential() {}
  @LogToConsole() decryptHdCredentialDone() {}
  @LogToConsole() revealEntropyToMnemonic() {}
  @LogToConsole() revealEntropyToMnemonicDone() {}
}

class AllNetworkAccountPerf extends BaseScene {
  @LogToConsole() getAllNetworkAccountsStart() {
    this.resetTimestamp()
    return ['>'.repeat(12), true]
  }

  @LogToConsole() getAllNetworkAccountsEnd() {
    return ['<'.repeat(12), true]
  }
}

class AccountScene extends BaseScene {
  /**
   * The account is passed on whole. Hiding its address and keys is left to stringifyFunc, which
   * goes by the names of fields, so one with a new name needs an entry there.
   */
  @LogToLocal() printAccount({ account }: { account: unknown }) {
    return { account }
  }
}

export class AccountScope extends BaseScope {
  readonly scopeName = EScopeName.account
  /**
   * The name given here is the one in the log's lines, while the settings list scenes by their
   * field. Keep the two the same, or a flag and its lines go by different names.
   */
  readonly wallet = this.createScene('wallet', WalletScene)
  readonly batchCreatePerf = this.createScene('batchCreatePerf', BatchCreateAccountPerfScene)
  readonly accountCreatePerf = this.createScene('accountCreatePerf', CreateAccountPerfScene)
  readonly secretPerf = this.createScene('secretPerf', SecretPerfScene)
  readonly allNetworkAccountPerf = this.createScene('allNetworkAccountPerf', AllNetworkAccountPerf)
  readonly account = this.createScene('account', AccountScene)
}
