import { accountHelpers } from '@shared/accounts/accountHelpers'
import { buildLnToBtcPath } from '@shared/accounts/lightningIds'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ELnPaymentStatusEnum } from '@shared/enums/lightningPaymentStatus'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import {
  InvalidTransferValue,
  InvoiceAlreadyPaid,
  KelvraError,
  KelvraInternalError,
  KelvraLocalError,
} from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { decodeInvoice, getInvoiceAmount } from '@shared/lightning/decodeInvoice'
import type { DecodedInvoice } from '@shared/lightning/decodeInvoice'
import { findLnurl, isLightningAddress, omitLightningScheme } from '@shared/lightning/lnurlTexts'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { LightningEncodedTx, LightningInvoiceRecord } from '@shared/types/lightning'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import type { OnChainHistoryTx, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type {
  AddressValidation,
  BroadcastTransactionParams,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  FetchAccountHistoryDetailParams,
  PrecheckUnsignedTxParams,
  ServerAnswer,
  TxClaims,
  TxRefusal,
  UpdateUnsignedTxParams,
  ValidateSendAmountParams,
} from '../base/types'
import { VaultBase } from '../base/VaultBase'
import type { KeyringMap } from '../base/VaultBase'
import { verifyBtcMessage } from '../btc/messages/verifyBtcMessage'
import { getBtcForkNetwork } from '../btc/sdk/btcForkNetworks'
import { validateBtcAddress } from '../btc/sdk/addresses'
import { ClientLightning } from './client/ClientLightning'
import { checkIsTestnet } from './checkIsTestnet'
import { hashPublicKey } from './keyrings/hashPublicKey'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { buildLightningTx } from './payments/buildLightningTx'
import { findKeptPayment } from './payments/findKeptPayment'
import { readEncodedTx } from './payments/readEncodedTx'
import { readOutcome, readRefusal } from './payments/readOutcome'

const { Failed, Pending, Success } = EOnChainHistoryTxStatus

/** In satoshis. */
const MAX_SEND_AMOUNT = 1_000_000

const pollingMs = 1500
/** A payment that takes longer is followed in the history: nobody waits for it on a page. */
const patienceMs = 3 * pollingMs

const withSats = (amount: number | string) =>
  `${amount} ${appLocale.intl.formatMessage({ id: ETranslations.global_sats })}`

const createRefusal = (id: ETranslations) =>
  new KelvraError({ message: appLocale.intl.formatMessage({ id }) })

const createLimitError = (limit: number) =>
  new InvalidTransferValue({
    key: ETranslations.dapp_connect_amount_should_not_exceed,
    info: { 0: withSats(limit) },
  })

/**
 * Pays and is paid over Lightning. The channels are the Lightning service's: an account proves itself there with the
 * key of a Bitcoin account, whose address is its name and is never shown.
 */
export class Vault extends VaultBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    hw: KeyringHardware,
    qr: undefined,
    imported: undefined,
    watching: undefined,
    external: undefined,
  }

  private readonly isTestnet = checkIsTestnet(this)

  private readonly client = new ClientLightning({
    callServer: this.backgroundApi.callServer,
    isTestnet: this.isTestnet,
    account: {
      id: this.accountId,
      readToken: async () =>
        this.backgroundApi.simpleDb.lightning.getCredential({ address: await this.getIdentity() }),
      exchangeToken: () => this.exchangeToken(),
    },
  })

  private readonly decodeInvoice = memoize(decodeInvoice, {
    maxAge: getTimeDurationMs({ seconds: 30 }),
  })

  /** Shared by all who notice at once that the token is missing: the user is asked for the password once. */
  private exchange: Promise<void> | undefined

  override get keyring(): KeyringHd | KeyringHardware {
    const keyring = super.keyring
    if (keyring instanceof KeyringHd || keyring instanceof KeyringHardware) return keyring
    throw new KelvraInternalError('Not a keyring of Lightning')
  }

  override async buildAccountAddressDetail({
    account,
    networkId,
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const { address: normalizedAddress } = account
    const shown = { address: '', baseAddress: '', displayAddress: '' }
    return { isValid: true, networkId, ...shown, normalizedAddress, allowEmptyAddress: true }
  }

  /** Of the kinds of recipients, only an invoice says by itself whether it can still be paid. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const refuse = (id: ETranslations): AddressValidation => ({
      isValid: false,
      normalizedAddress: '',
      displayAddress: '',
      problem: appLocale.intl.formatMessage({ id }),
    })
    const address = omitLightningScheme(text)
    const known = findLnurl(text) ?? (isLightningAddress(address) ? address : undefined)
    if (known) return { isValid: true, normalizedAddress: known, displayAddress: known }
    const network = getBtcForkNetwork(this.isTestnet ? IMPL_TBTC : IMPL_BTC)
    if (validateBtcAddress({ network, address: text.trim() }).isValid) {
      return refuse(ETranslations.send_lightning_bitcoin_address)
    }
    const invoice = await this.decodeInvoice(text).catch(() => undefined)
    if (!invoice) return refuse(ETranslations.send_invalid_lightning_payment_request)
    const problem = this.findInvoiceProblem(invoice)
    if (problem) return refuse(problem)
    const amount = getInvoiceAmount(invoice) ?? 0
    if (toDecimal(amount).gt(MAX_SEND_AMOUNT)) {
      return {
        ...refuse(ETranslations.send_address_invalid),
        problem: getErrorText(createLimitError(MAX_SEND_AMOUNT)),
      }
    }
    return {
      isValid: true,
      normalizedAddress: invoice.paymentRequest,
      displayAddress: invoice.paymentRequest,
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<LightningEncodedTx> {
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo) throw new KelvraInternalError('transfersInfo is required')
    if (others.length > 0) throw new KelvraInternalError('Only one transfer is allowed')
    if (!transferInfo.to) {
      throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    }
    const [decodedInvoice, config] = await Promise.all([
      this.decodeInvoice(transferInfo.to),
      this.client.getConfig(),
    ])
    return buildLightningTx({ transferInfo, decodedInvoice, config })
  }

  /** There is no fee to choose, and the amount is signed as it was built. */
  override async updateUnsignedTx({ unsignedTx }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    return unsignedTx
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { amount, lightningAddress, invoice } = encodedTx
    const [{ name: from }, network, token] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      this.getToken(''),
    ])
    const to =
      lightningAddress ||
      accountHelpers.shortenAddress({ address: invoice, leadingLength: 44, trailingLength: 33 })
    const action = token
      ? {
          type: EDecodedTxActionType.ASSET_TRANSFER,
          assetTransfer: {
            from,
            to,
            sends: [
              {
                from,
                to,
                isNative: true,
                tokenIdOnNetwork: '',
                name: token.name,
                icon: token.logoURI ?? '',
                amount,
                symbol: network.symbol,
              },
            ],
            receives: [],
            nativeAmount: amount,
            nativeAmountValue: amount,
          },
        }
      : { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to } }
    return this.createDecodedTx({
      signer: '',
      owner: from,
      actions: [action],
      encodedTx,
    })
  }

  /** The service pays the way out of its own. */
  override async estimateFee(): Promise<ServerAnswer<ServerFeeEstimate>> {
    const { symbol, decimals, feeMeta } = await this.getNetwork()
    const estimate: ServerFeeEstimate = {
      nativeSymbol: symbol,
      nativeDecimals: decimals,
      nativeTokenPrice: { price: 0, price24h: 0 },
      feeSymbol: feeMeta.symbol,
      feeDecimals: feeMeta.decimals,
      baseFee: '0',
      isEIP1559: false,
      gas: [{ gasPrice: '0', gasLimit: '0' }],
    }
    return { data: { data: estimate } }
  }

  override async validateSendAmount({ amount }: ValidateSendAmountParams): Promise<void> {
    if (toDecimal(amount).gt(MAX_SEND_AMOUNT)) throw createLimitError(MAX_SEND_AMOUNT)
  }

  override async precheckUnsignedTx({ unsignedTx, precheckTiming }: PrecheckUnsignedTxParams): Promise<void> {
    const { amount, invoice: paymentRequest, paymentHash, ...tx } = readEncodedTx(unsignedTx.encodedTx)
    if (toDecimal(amount).lt(1) && !getInvoiceAmount(tx.decodedInvoice)) {
      throw new InvalidTransferValue({
        key: ETranslations.dapp_connect_amount_should_be_at_least,
        info: { 0: withSats(1) },
      })
    }
    if (tx.isExceedTransferLimit) throw createLimitError(tx.config.maxSendAmount)
    if (precheckTiming === ESendPreCheckTimingEnum.Confirm) {
      const kept = await this.findKeptPayment(paymentHash)
      const isRunning = kept !== undefined && kept.payment.settledAt === undefined
      // One that has ended may be tried again; two at once might both be on their way.
      if (isRunning && kept.payment.signedTx.uuid !== unsignedTx.uuid) {
        throw createRefusal(ETranslations.send_invoice_being_paid)
      }
      // The field saw the invoice long ago, or not at all. What is on its way is only followed.
      const problem = isRunning ? undefined : this.findInvoiceProblem(tx.decodedInvoice)
      if (problem) throw createRefusal(problem)
    }
    await this.client.preCheckBolt11({ paymentRequest, amount }).catch((error: unknown) => {
      throw new KelvraLocalError(getErrorText(error))
    })
    const record = await this.client.specialInvoice(paymentHash).catch(() => undefined)
    if (record?.is_paid) throw new InvoiceAlreadyPaid()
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

  override readRefusal(error: unknown): TxRefusal | undefined {
    return readRefusal(error)
  }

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

  override async buildOnChainHistoryTxExtraInfo({
    onChainHistoryTx: { preimage },
  }: {
    onChainHistoryTx: OnChainHistoryTx
  }): Promise<{ preImage?: string }> {
    return { preImage: preimage }
  }

  override exchangeToken(): Promise<void> {
    this.exchange ??= this.proveAccount().finally(() => {
      this.exchange = undefined
    })
    return this.exchange
  }

  override async verifyMessage({
    message,
    address,
    signature,
  }: {
    message: string
    address: string
    signature: string
  }): Promise<{ valid: boolean }> {
    const network = getBtcForkNetwork(this.isTestnet ? IMPL_TBTC : IMPL_BTC)
    return { valid: verifyBtcMessage({ network, message, address, signature }) }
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
    return this.keyring.lnurlAuth({ lnurlDetail, ...(await this.askForSecrets()) })
  }

  /** Why an invoice can't be paid from here, or not any more. */
  private findInvoiceProblem({ isTestnet, timeExpireDate }: DecodedInvoice): ETranslations | undefined {
    if (isTestnet !== this.isTestnet) return ETranslations.send_lightning_other_network
    return timeExpireDate * 1000 <= Date.now() ? ETranslations.send_the_invoice_has_expired : undefined
  }

  private async proveAccount(): Promise<void> {
    const { pub, path, addressDetail } = await this.getAccount()
    const { normalizedAddress: address } = addressDetail
    const hashPubKey = hashPublicKey(pub)
    const secrets = await this.askForSecrets()
    const template = await this.client.fetchSignTemplate(address, 'auth')
    if (template.type !== 'auth') throw new KelvraLocalError('Invalid auth sign template')
    const timestamp = Date.now()
    const signature = await this.keyring.signApiMessage({
      ...secrets,
      msgPayload: { ...template, pubkey: hashPubKey, address, timestamp },
      address,
      path: buildLnToBtcPath({ path, isTestnet: this.isTestnet }),
    })
    const { accessToken: credential } = await this.client.refreshAccessToken({
      hashPubKey,
      address,
      signature,
      timestamp,
      randomSeed: template.randomSeed,
    })
    await this.backgroundApi.simpleDb.lightning.updateCredential({ address, credential })
  }

  private askForSecrets() {
    const { walletId, backgroundApi } = this
    const reason = EReasonForNeedPassword.LightningNetworkAuth
    return backgroundApi.servicePassword.promptPasswordVerifyByWallet({ walletId, reason })
  }

  /** By which the Lightning service knows the account. */
  private async getIdentity(): Promise<string> {
    return (await this.getAccount()).addressDetail.normalizedAddress
  }

  private async findKeptPayment(paymentHash: string) {
    const { networkId, backgroundApi } = this
    const accountAddress = await this.getIdentity()
    return findKeptPayment({ backgroundApi, networkId, accountAddress, paymentHash })
  }
}
