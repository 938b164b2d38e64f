import { buildLnToBtcPath } from '@shared/accounts/lightningIds'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { ELnPaymentStatusEnum } from '@shared/enums/lightningPaymentStatus'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { ExplainedReason } from '@shared/enums/password'
import { InvoiceAlreadyPaid, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { wait } from '@shared/helpers/timingHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { LightningInvoiceRecord } from '@shared/types/lightning'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import type { SignedTx } from '@shared/types/signedTx'
import type {
  BroadcastTransactionParams,
  FetchAccountHistoryDetailParams,
  ServerAnswer,
  TxClaims,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { ClientLightning } from './client/ClientLightning'
import { checkIsTestnet } from './checkIsTestnet'
import { hashPublicKey } from './keyrings/hashPublicKey'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { findKeptPayment } from './payments/findKeptPayment'
import { readOutcome, readRefusal } from './payments/readOutcome'

const { Failed, Pending, Success } = EOnChainHistoryTxStatus

const pollingMs = 1500
/** A payment that takes longer is followed in the history: nobody waits for it on a page. */
const patienceMs = 3 * pollingMs

/** What is asked of the Lightning service: who an account is there, its invoices, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  protected readonly isTestnet = checkIsTestnet(this)

  protected readonly client = new ClientLightning({
    callServer: this.backgroundApi.callServer,
    isTestnet: this.isTestnet,
    account: {
      id: this.accountId,
      readToken: async () =>
        this.backgroundApi.simpleDb.lightning.getCredential({ address: await this.getIdentity() }),
      exchangeToken: () => this.exchangeToken(),
    },
  })

  /** Shared by all who notice at once that the token is missing: the user is asked for the password once. */
  private exchange: Promise<void> | undefined

  override get keyring(): KeyringHd | KeyringHardware {
    const keyring = super.keyring
    if (keyring instanceof KeyringHd || keyring instanceof KeyringHardware) return keyring
    throw new KelvraInternalError('Not a keyring of Lightning')
  }

  /** Waits a moment for the outcome, since most payments take no longer. */
  override async broadcastTransaction({
    signedTx,
    ...params
  }: BroadcastTransactionParams): Promise<SignedTx> {
    const payment: Record<string, unknown> = JSON.parse(signedTx.rawTx)
    await this.client.withToken(({ token }) =>
      this.backgroundApi.serviceSend.broadcastTransaction({
        ...params,
        signedTx: { ...signedTx, rawTx: JSON.stringify({ ...payment, sign: token }) },
      }),
    )
    await this.pollBolt11Status({ nonce: payment.nonce, timeoutMs: patienceMs })
    return signedTx
  }

  /** Rejects only once the payment has failed: a question without an answer says nothing of it. */
  async pollBolt11Status({
    nonce,
    timeoutMs = Infinity,
  }: {
    nonce: unknown
    timeoutMs?: number
  }): Promise<ELnPaymentStatusEnum> {
    if (typeof nonce !== 'number' || Number.isNaN(nonce)) throw new Error('Invalid nonce')
    for (let waited = pollingMs; ; waited += pollingMs) {
      await wait(pollingMs)
      const status = await this.client.checkBolt11({ nonce }).catch(() => undefined)
      if (status && readOutcome(status)) return ELnPaymentStatusEnum.SUCCESS
      if (waited >= timeoutMs) return ELnPaymentStatusEnum.PENDING
    }
  }

  override readonly readRefusal = readRefusal

  override async isTransactionKnown({ txid }: { txid: string }): Promise<boolean> {
    const kept = checkIsDefined(await this.findKeptPayment(txid), 'The payment was made elsewhere')
    const { status } = await this.client.checkBolt11(kept)
    return status === ELnPaymentStatusEnum.PENDING || status === ELnPaymentStatusEnum.SUCCESS
  }

  /** Nothing can take the place of a payment, and the service takes it off the balance as soon as it has it. */
  override async describeClaims(): Promise<TxClaims> {
    return { exclusive: [], spends: {} }
  }

  /** The service itself says when it has given a payment up. */
  override async findObstacle(): Promise<undefined> {}

  /** Of a payment that waits, the Lightning service knows more than the history. */
  override async fetchAccountHistoryDetail(
    params: FetchAccountHistoryDetailParams,
  ): Promise<ServerAnswer<OnChainHistoryTxDetail>> {
    const { txid } = params
    const kept = await this.findKeptPayment(txid)
    if (!kept || kept.payment.settledAt !== undefined) return super.fetchAccountHistoryDetail(params)
    const answer = await this.client.checkBolt11(kept)
    const readStatus = () => {
      try {
        return readOutcome(answer) ? Success : Pending
      } catch (error) {
        return error instanceof InvoiceAlreadyPaid ? Success : Failed
      }
    }
    return { data: { data: { data: { tx: txid, status: readStatus() } } } }
  }

  override checkToken(): Promise<boolean> {
    return this.client.checkToken()
  }

  override exchangeToken(): Promise<void> {
    this.exchange ??= this.proveAccount().finally(() => {
      this.exchange = undefined
    })
    return this.exchange
  }

  override async createInvoice({
    amount,
    description,
  }: {
    amount: string
    description?: string
  }): Promise<LightningInvoiceRecord> {
    return this.client.createInvoice({ amount: String(parseAmount({ amount, decimals: 0 })), description })
  }

  override fetchInvoice({ paymentHash }: { paymentHash: string }): Promise<LightningInvoiceRecord> {
    return this.client.specialInvoice(paymentHash)
  }

  override async lnurlAuth({ lnurlDetail }: { lnurlDetail: LnurlDetails }): Promise<string> {
    // Behind it may lie money, as behind other sites' logins.
    const reason = EReasonForNeedPassword.PayAnybody
    return this.withSecrets((secrets) => this.keyring.lnurlAuth({ lnurlDetail, ...secrets }), reason)
  }

  private async proveAccount(): Promise<void> {
    const { pub, path, addressDetail } = await this.getAccount()
    const { normalizedAddress: address } = addressDetail
    const hashPubKey = hashPublicKey(pub)
    const proof = await this.withSecrets(async (secrets) => {
      const template = await this.client.fetchSignTemplate(address, 'auth')
      if (template.type !== 'auth') throw new KelvraLocalError('Invalid auth sign template')
      const timestamp = Date.now()
      const signature = await this.keyring.signApiMessage({
        ...secrets,
        msgPayload: { ...template, pubkey: hashPubKey, address, timestamp },
        address,
        path: buildLnToBtcPath({ path, isTestnet: this.isTestnet }),
      })
      return { signature, timestamp, randomSeed: template.randomSeed }
    })
    const { accessToken: credential } = await this.client.refreshAccessToken({
      hashPubKey,
      address,
      ...proof,
    })
    await this.backgroundApi.simpleDb.lightning.updateCredential({ address, credential })
  }

  /** Signs with the password, or with the device. */
  private async withSecrets<Result>(
    sign: (secrets: { password: string; deviceParams?: DeviceParams }) => Promise<Result>,
    reason: ExplainedReason = EReasonForNeedPassword.LightningNetworkAuth,
  ): Promise<Result> {
    const { servicePassword, serviceHardwareUI } = this.backgroundApi
    const secrets = await servicePassword.promptPasswordVerifyByWallet({
      walletId: this.walletId,
      reason,
    })
    const { deviceParams } = secrets
    return serviceHardwareUI.withHardwareProcessing(() => sign(secrets), { deviceParams })
  }

  /** By which the Lightning service knows the account. */
  private async getIdentity(): Promise<string> {
    return (await this.getAccount()).addressDetail.normalizedAddress
  }

  protected async findKeptPayment(paymentHash: string) {
    const { networkId, backgroundApi } = this
    const accountAddress = await this.getIdentity()
    return findKeptPayment({ backgroundApi, networkId, accountAddress, paymentHash })
  }
}
