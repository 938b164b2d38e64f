/*
 * Puts the steps of a send behind one service. Building and updating go to the vault of the
 * account's network, and most other members wrap a function from the neighbouring folders with
 * `forScreens`. A batch send is the one step with state here: a map of the sends now running,
 * through which equal requests share one promise.
 */
import type {
  BroadcastTransactionParams,
  BuildUnsignedTxParams,
  UpdateUnsignedTxParams,
} from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { TokenDetail } from '@shared/types/serverToken'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { batchSignAndSendTransaction } from './batch/batchSignAndSendTransaction'
import type { BatchSend } from './batch/batchSignAndSendTransaction'
import { broadcastTransaction } from './broadcast/broadcastTransaction'
import { parseTransaction } from './confirmation/parseTransaction'
import { buildReplaceEncodedTx } from './preparation/buildReplaceEncodedTx'
import { checkAddressBeforeSending } from './preparation/checkAddressBeforeSending'
import { decodeWithFee } from './preparation/decodeWithFee'
import { getNextNonce } from './preparation/getNextNonce'
import { preCheckIsFeeInfoOverflow } from './preparation/preCheckIsFeeInfoOverflow'
import { precheckUnsignedTxs } from './preparation/precheckUnsignedTxs'
import { prepareSendConfirmUnsignedTx } from './preparation/prepareSendConfirmUnsignedTx'
import { updateUnSignedTxBeforeSending } from './preparation/updateUnSignedTxBeforeSending'
import { getRawTransactions } from './rawTransactions/getRawTransactions'
import { signAndSendTransaction } from './signing/signAndSendTransaction'
import { signMessage } from './signing/signMessage'
import { signTransaction } from './signing/signTransaction'

type AccountOnNetwork = { accountId: string; networkId: string }

/** The road of a payment: built, checked, signed, sent once, and kept. */
export class ServiceSend extends ServiceBase {
  /**
   * By the key made in `batchSignAndSendTransaction`. An entry lives until its send settles,
   * whether it succeeds or fails, so a failed send can be started again.
   */
  private readonly runningSends = new Map<string, Promise<SendTxResult[]>>()

  @backgroundMethod()
  async buildUnsignedTx(params: BuildUnsignedTxParams & AccountOnNetwork): Promise<UnsignedTx> {
    return (await vaultFactory.getVault(params)).buildUnsignedTx(params)
  }

  prepareSendConfirmUnsignedTx = this.forScreens(prepareSendConfirmUnsignedTx)

  @backgroundMethod()
  async updateUnsignedTx(params: UpdateUnsignedTxParams & AccountOnNetwork): Promise<UnsignedTx> {
    const unsignedTx = await (await vaultFactory.getVault(params)).updateUnsignedTx(params)
    const { nonceInfo } = params
    // Changes the vault's object in place. With `nonceInfo` the flag is overwritten even if
    // `isNext` is undefined; without it, whatever the vault set stays.
    return nonceInfo ? Object.assign(unsignedTx, { hasNextNonce: nonceInfo.isNext }) : unsignedTx
  }

  updateUnSignedTxBeforeSending = this.forScreens(updateUnSignedTxBeforeSending)
  getNextNonce = this.forScreens(getNextNonce)
  precheckUnsignedTxs = this.forScreens(precheckUnsignedTxs)
  preCheckIsFeeInfoOverflow = this.forScreens(preCheckIsFeeInfoOverflow)
  checkAddressBeforeSending = this.forScreens(checkAddressBeforeSending)

  /** Whether the send page shows what of the balance can't be spent. */
  @backgroundMethod()
  async getFrozenBalanceSetting({
    networkId,
    tokenDetails,
  }: {
    networkId: string
    tokenDetails?: Pick<TokenDetail, 'info'>
  }): Promise<boolean> {
    const { hasFrozenBalance } = await this.backgroundApi.serviceNetwork.getVaultSettings({ networkId })
    // Without token details the question is about the network's own coin. On a chain with frozen
    // balances, no details give true, `isNative: false` gives false, and an undefined `isNative`
    // counts as true.
    return Boolean(hasFrozenBalance) && (tokenDetails?.info.isNative ?? true)
  }

  /**
   * `ServiceSignatureConfirm` has a member of the same name that wraps another function,
   * `decodeForConfirmation`.
   */
  buildDecodedTx = this.forScreens(decodeWithFee)
  buildReplaceEncodedTx = this.forScreens(buildReplaceEncodedTx)
  /**
   * Batch sends sign through this member too, so a spy on it sees each of their signatures.
   */
  signTransaction = this.forScreens(signTransaction)
  signAndSendTransaction = this.forScreens(signAndSendTransaction)

  /** One attempt. Gives the transaction's id. */
  broadcastTransaction = this.forScreens(broadcastTransaction)

  /** Idle: another name of `broadcastTransaction`. */
  @backgroundMethod()
  broadcastTransactionLegacy(
    params: Pick<BroadcastTransactionParams, 'accountId' | 'networkId' | 'accountAddress' | 'signedTx'>,
  ): Promise<string> {
    return this.broadcastTransaction(params)
  }

  /** The same send asked for again while it runs, as by a second press, is the one that runs. */
  @backgroundMethod()
  batchSignAndSendTransaction(send: BatchSend): Promise<SendTxResult[]> {
    // The default makes a missing `signOnly` and a false one the same send.
    const { accountId, networkId, unsignedTxs, signOnly = false } = send
    // Another fee or nonce doesn't make it another send.
    const steps = unsignedTxs.map((unsignedTx) => unsignedTx.uuid ?? unsignedTx)
    // Signing alone and sending are kept apart, or a real send could get the result of one that
    // was only signed. A transaction without a uuid goes in whole, so there a changed fee does
    // make another key.
    const key = stableStringify({ accountId, networkId, steps, signOnly })
    // There is no await between this look and the `set` below, so two calls in a row can't both
    // start.
    const running = this.runningSends.get(key)
    // The second caller shares the outcome, error included. Its own fees and its own list of sent
    // transactions aren't used.
    if (running) return running
    const { backgroundApi } = this
    // `successfullySentTxs` is handed on as the caller's own array, not as a copy, because the
    // caller reads from it where to go on after a failure.
    const started = batchSignAndSendTransaction({
      ...send,
      // What the screen changes from now on belongs to another send.
      unsignedTxs: structuredClone(unsignedTxs),
      backgroundApi,
    }).finally(() => this.runningSends.delete(key))
    // The callback of `finally` runs later, never within the call above, so the entry can't be
    // deleted before it is set.
    this.runningSends.set(key, started)
    // This promise settles after the entry is gone, so a caller that tries again on an error
    // starts a new send.
    return started
  }

  signMessage = this.forScreens(signMessage)
  getRawTransactions = this.forScreens(getRawTransactions)

  /**
   * By its type it takes no `origin`, and it hands over `backgroundApi` itself.
   */
  @backgroundMethod()
  parseTransaction(args: Omit<DelegatedArgs<typeof parseTransaction>, 'origin'>) {
    return parseTransaction({ ...args, backgroundApi: this.backgroundApi })
  }
}
