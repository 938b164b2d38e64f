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
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { batchSignAndSendTransaction } from './batch/batchSignAndSendTransaction'
import type { BatchSend } from './batch/batchSignAndSendTransaction'
import { createSendMemory } from './batch/SendMemory'
import { settleUnansweredSends } from './batch/settleUnansweredSends'
import { broadcastTransaction } from './broadcast/broadcastTransaction'
import { parseTransaction } from './confirmation/parseTransaction'
import { buildDecodedTx } from './preparation/buildDecodedTx'
import { buildReplaceEncodedTx } from './preparation/buildReplaceEncodedTx'
import { checkAddressBeforeSending } from './preparation/checkAddressBeforeSending'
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
@backgroundClass()
export class ServiceSend extends ServiceBase {
  private readonly memory = createSendMemory()
  private readonly runningSends = new Map<string, Promise<SendTxResult[]>>()

  @backgroundMethod()
  async buildUnsignedTx(params: BuildUnsignedTxParams & AccountOnNetwork): Promise<UnsignedTx> {
    return (await vaultFactory.getVault(params)).buildUnsignedTx(params)
  }

  @backgroundMethod()
  prepareSendConfirmUnsignedTx(args: DelegatedArgs<typeof prepareSendConfirmUnsignedTx>) {
    return prepareSendConfirmUnsignedTx({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async updateUnsignedTx(params: UpdateUnsignedTxParams & AccountOnNetwork): Promise<UnsignedTx> {
    return (await vaultFactory.getVault(params)).updateUnsignedTx(params)
  }

  @backgroundMethod()
  updateUnSignedTxBeforeSending(args: DelegatedArgs<typeof updateUnSignedTxBeforeSending>) {
    return updateUnSignedTxBeforeSending({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getNextNonce(args: DelegatedArgs<typeof getNextNonce>) {
    return getNextNonce({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  precheckUnsignedTxs(args: Parameters<typeof precheckUnsignedTxs>[0]) {
    return precheckUnsignedTxs(args)
  }

  @backgroundMethod()
  preCheckIsFeeInfoOverflow(args: DelegatedArgs<typeof preCheckIsFeeInfoOverflow>) {
    return preCheckIsFeeInfoOverflow({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  checkAddressBeforeSending(args: DelegatedArgs<typeof checkAddressBeforeSending>) {
    return checkAddressBeforeSending({ ...args, backgroundApi: this.backgroundApi })
  }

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
    return Boolean(hasFrozenBalance) && (tokenDetails?.info.isNative ?? true)
  }

  @backgroundMethod()
  buildDecodedTx(args: Parameters<typeof buildDecodedTx>[0]) {
    return buildDecodedTx(args)
  }

  @backgroundMethod()
  buildReplaceEncodedTx(args: Parameters<typeof buildReplaceEncodedTx>[0]) {
    return buildReplaceEncodedTx(args)
  }

  @backgroundMethod()
  signTransaction(args: DelegatedArgs<typeof signTransaction>) {
    return signTransaction({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  signAndSendTransaction(args: DelegatedArgs<typeof signAndSendTransaction>) {
    return signAndSendTransaction({ ...args, backgroundApi: this.backgroundApi })
  }

  /** One attempt. Gives the transaction's id. */
  @backgroundMethod()
  broadcastTransaction(args: DelegatedArgs<typeof broadcastTransaction>): Promise<string> {
    return broadcastTransaction({ ...args, backgroundApi: this.backgroundApi })
  }

  /** For the developers' demo. */
  @backgroundMethod()
  broadcastTransactionLegacy(
    params: Pick<BroadcastTransactionParams, 'accountId' | 'networkId' | 'accountAddress' | 'signedTx'>,
  ): Promise<string> {
    return this.broadcastTransaction(params)
  }

  /** The same send asked for again while it runs, as by a second press, is the one that runs. */
  @backgroundMethod()
  batchSignAndSendTransaction(send: BatchSend): Promise<SendTxResult[]> {
    const { accountId, networkId, unsignedTxs, signOnly = false } = send
    const key = stableStringify({ accountId, networkId, unsignedTxs, signOnly })
    const running = this.runningSends.get(key)
    if (running) return running
    const { backgroundApi, memory } = this
    const started = batchSignAndSendTransaction({
      ...send,
      // What the screen changes from now on belongs to another send.
      unsignedTxs: structuredClone(unsignedTxs),
      backgroundApi,
      memory,
    }).finally(() => this.runningSends.delete(key))
    this.runningSends.set(key, started)
    return started
  }

  settleUnansweredSends({ networkId }: { networkId?: string } = {}): Promise<void> {
    const { backgroundApi, memory } = this
    return settleUnansweredSends({ backgroundApi, networkId, sendingTxids: memory.sendingTxids })
  }

  @backgroundMethod()
  signMessage(args: DelegatedArgs<typeof signMessage>) {
    return signMessage({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getRawTransactions(args: DelegatedArgs<typeof getRawTransactions>) {
    return getRawTransactions({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  parseTransaction(args: Omit<DelegatedArgs<typeof parseTransaction>, 'origin'>) {
    return parseTransaction({ ...args, backgroundApi: this.backgroundApi })
  }
}
