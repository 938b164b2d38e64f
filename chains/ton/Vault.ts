/*
 * Turns transfers and swap calls into one TON transaction, keeps it fit to sign, and describes it
 * to the user. `buildEncodedTx` leaves the sequence number at 0; `updateUnsignedTx` puts in the
 * nonce and, for a whole balance, the amount, while `renewUnsignedTx` sets when it runs out.
 * Methods that get an unsigned transaction read its `encodedTx` again, by `readTx` or
 * `readEncodedTx`, since it arrives untyped. What is shown is read from the payloads of the
 * messages, except for swaps and staking, which are described by the info that comes with them.
 */
import { buildMemoComponent, calculateFeeForSend } from '@chains/display'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { InvalidAddress, KelvraInternalError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { readOrder } from '../base/actions/readOrder'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { askInTime } from '../base/nodes/askInTime'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  PrecheckUnsignedTxParams,
  SwapCallParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { takesUnordered } from './actions/takesUnordered'
import { genAddressFromAddress, isSameAddress, parseAddress, writeAddressForms } from './addresses/tonAddress'
import { createStateInit } from './addresses/walletV4R2'
import { writeBagOfCellsText } from './cells/bagOfCells'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { decodePayload } from './messages/decodePayload'
import { buildMessage } from './transactions/buildMessage'
import { pickEnd } from './transactions/pickEnd'
import { readEncodedTx } from './transactions/readEncodedTx'
import { readTx } from './transactions/TonEncodedTx'
import type { TonEncodedTx, TonMessage } from './transactions/TonEncodedTx'
import { createWalletTransferV4 } from './transactions/walletTransfer'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with TON. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /** Any form. What is shown and paid is the one that also reaches wallets that have never paid anything. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    // Text that can't be parsed throws, and so may the network lookup; both end as a refused
    // address instead of an error for the caller.
    try {
      const { isTestOnly, ...address } = parseAddress(text)
      // The test-only mark is checked here and then dropped from `address`, so the forms written
      // below don't depend on it.
      if (isTestOnly && !(await this.getNetwork()).isTestnet) return refuseAddress()
      const { normalAddress: normalizedAddress, nonBounceAddress: displayAddress } =
        writeAddressForms(address)
      return { isValid: true, normalizedAddress, displayAddress }
    } catch {
      return refuseAddress()
    }
  }

  /**
   * Tokens go by the bounceable form, unlike recipients, who are shown the non-bounceable one.
   * Text that is no valid address comes back unchanged rather than throwing.
   */
  protected override async writeTokenAddress(address: string): Promise<string> {
    const { isValid, normalizedAddress } = await this.validateAddress(address)
    return isValid ? genAddressFromAddress(normalizedAddress).bounceAddress : address
  }

  /**
   * Each transfer becomes one message, in the order given. A single recipient that is refused
   * fails the whole build, so no partial transaction comes out.
   */
  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<TonEncodedTx> {
    if (transfersInfo.length === 0) throw new KelvraInternalError('Invalid transfersInfo')
    const { client } = this
    const [owner, { decimals }] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    const build = async (transfer: TransferInfo) => {
      const to = await this.readRecipient(transfer.to)
      return buildMessage({ transfer, to, owner, decimals, client })
    }
    return { from: owner, messages: await Promise.all(transfersInfo.map(build)), sequenceNo: 0 }
  }

  override async buildOkxSwapEncodedTx({
    okxTx: { from, to: address, value: amount, data: payload },
  }: SwapCallParams): Promise<TonEncodedTx> {
    const owner = await this.getAccountAddress()
    // Compared as addresses, not as text, because one account can be written in several forms. The
    // transaction then carries the account's own form, not the one the swap came with.
    if (!isSameAddress(from, owner)) throw new KelvraInternalError('Invalid from address')
    return readTx({ from: owner, messages: [{ address, amount, payload }] })
  }

  /**
   * `transfersInfo` has to stay beside the transaction: `renewUnsignedTx` tells the wallet's own
   * transfers by it, and `describeActions` takes from it the addresses as the user typed them.
   */
  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx> {
    return { encodedTx: readTx(encodedTx), transfersInfo }
  }

  override async updateUnsignedTx({
    unsignedTx,
    nonceInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const encodedTx = readTx(unsignedTx.encodedTx)
    // The nonce is kept twice, here and as `nonce` of the unsigned transaction below. Both come
    // from the same `nonceInfo` and must stay equal.
    if (nonceInfo) encodedTx.sequenceNo = nonceInfo.nonce
    const [message, ...others] = encodedTx.messages
    if (nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      // Amounts in messages are whole units written as text: with 9 decimals, '1.5' becomes
      // '1500000000'.
      const amount = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals }).toString()
      // With jettons, the message's own amount is only the coins that go along, and with several
      // messages nothing tells which of them should get the whole balance. So both cases throw.
      if (decodePayload(message.payload).jetton || others.length > 0) {
        throw new KelvraInternalError('Only a single transfer of coins can send all of them')
      }
      encodedTx.messages = [{ ...message, amount }]
    }
    // Changes the object it was given and returns that same one, so whoever holds it sees the
    // update; `renewUnsignedTx` returns a new one instead. Without `nonceInfo`, an earlier `nonce`
    // stays.
    return Object.assign(unsignedTx, { encodedTx, ...(nonceInfo && { nonce: nonceInfo.nonce }) })
  }

  /** By the network's time: a phone whose clock is slow would sign what has run out already. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const encodedTx = readTx(unsignedTx.encodedTx)
    const { time: now } = await this.client.getWallet(encodedTx.from)
    // For the wallet's own transfers the end is picked afresh, whatever was set before. Otherwise
    // the end that the transaction came with is handed on as the wanted one.
    const isOwn = (unsignedTx.transfersInfo ?? []).length > 0
    const wanted = isOwn ? undefined : encodedTx.validUntil
    const validUntil = pickEnd({ wanted, now })
    return { ...unsignedTx, encodedTx: { ...encodedTx, validUntil } }
  }

  /**
   * The cheap test comes first: a payload that gives an NFT away settles it without asking the
   * network. Owners are looked up only for an order that sells something.
   */
  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    const { messages } = readTx(unsignedTx.encodedTx)
    if (takesUnordered(messages)) return true
    // Who takes a deposit back may do so by the NFT that stands for it.
    if (readOrder(unsignedTx).sold === undefined) return false
    // NFTs obey their owner by other messages, too: one has a user name sold for next to nothing.
    const [owner, ...holders] = await Promise.all([
      this.getAccountAddress(),
      ...messages.map(({ address }) => askInTime(() => this.client.getNftOwner(address))),
    ])
    // An empty answer matches nobody; only a contract whose holder is the account itself makes
    // this true. One such message is enough for the whole order.
    return holders.some((holder) => holder && isSameAddress(holder, owner))
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    // These have to be ready before `describeAttachedCoins`, which subtracts the coins they
    // already show.
    const actions = await this.describeActions({ unsignedTx, messages: encodedTx.messages })
    const alerts = await this.listWarnings(encodedTx.messages)
    const memos = listMemos(encodedTx.messages)
    // A harmless one could stand for that of another recipient, who gets the most.
    const isAlone = encodedTx.messages.length === 1
    // A single message has its memo put into `extraInfo`; with several, each memo becomes a
    // component of its own, next to its recipient. So a memo is never shown in both places.
    const components = isAlone ? [] : memos.map(buildMemoComponent)
    const attachedCoins = await this.describeAttachedCoins({
      unsignedTx,
      messages: encodedTx.messages,
      actions,
    })
    const memo = isAlone && memos[0]?.memo
    const extraInfo = { ...(memo && { memo }), ...(attachedCoins && { attachedCoins }) }
    // The recipient is that of the first action, and is left undefined where that action isn't a
    // transfer. `extraInfo` is null rather than empty, and `txDisplay` is left out unless there is
    // a memo component or a warning to show.
    return this.createDecodedTx({
      owner,
      to: actions[0]?.assetTransfer?.to,
      nonce: encodedTx.sequenceNo,
      actions,
      encodedTx,
      workId: identifyWork(encodedTx.messages),
      extraInfo: Object.keys(extraInfo).length > 0 ? extraInfo : null,
      ...(alerts.length + components.length > 0 && { txDisplay: { title: '', components, alerts } }),
    })
  }

  /** The server tries the transaction out, for which it needs no signature. */
  override async buildEstimateFeeParams({
    encodedTx: given,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown }> {
    if (given == null) return { encodedTx: undefined }
    const { address, pub } = await this.getAccount()
    // As the wallet's next payment: one that has to wait for others, or has run out meanwhile, can't be tried out.
    const { sequenceNo, time } = await this.client.getWallet(address)
    // The order matters: the fresh sequence number and end come after the spread, and so replace
    // those that the given transaction has.
    const encodedTx = { ...readTx(given), sequenceNo, validUntil: pickEnd({ now: time }) }
    // Both are derived from the public key alone, so they can be sent along even for a wallet
    // whose contract isn't on the chain yet.
    const { code, data } = createStateInit(pub)
    return {
      encodedTx: {
        ...encodedTx,
        body: writeBagOfCellsText(createWalletTransferV4(readEncodedTx(encodedTx))),
        ignore_chksig: true,
        init_code: writeBagOfCellsText(code),
        init_data: writeBagOfCellsText(data),
      },
    }
  }

  /** A wallet that can't pay both the amounts and the fee pays the fee, and leaves the transfer out. */
  override async precheckUnsignedTx({
    unsignedTx: { encodedTx },
    precheckTiming,
    feeInfo,
  }: PrecheckUnsignedTxParams): Promise<void> {
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    const { accountId, networkId, backgroundApi } = this
    const [{ decimals, symbol }, { balance }] = await Promise.all([
      this.getNetwork(),
      backgroundApi.serviceAccountProfile.fetchAccountDetails({ accountId, networkId }),
    ])
    // Counts the coins of all messages, including those that only go along with jettons, as they
    // leave the wallet as well.
    const units = readEncodedTx(encodedTx).messages.reduce((sum, { amount }) => sum + amount, 0n)
    const fee = feeInfo ? calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }).totalNative : '0'
    const total = toDecimal(writeAmount({ units, decimals })).plus(fee)
    // Amounts of 1.5 and 0.5 with a fee of 0.01 need 2.01: a balance of 2 throws, one of exactly
    // 2.01 passes. An unknown balance throws, too.
    if (balance !== undefined && total.lte(writeAmount({ units: balance, decimals }))) return
    throw new KelvraInternalError({
      key: ETranslations.swap_page_toast_insufficient_balance_content,
      info: { token: symbol, number: formatWholeAmount(total.toFixed()) },
    })
  }

  /** User-friendly forms tell whether money that isn't taken comes back; the raw one is written as wallets are. */
  private async readRecipient(text: string): Promise<string> {
    const { isValid, displayAddress } = await this.validateAddress(text)
    if (!isValid) throw new InvalidAddress()
    // Only the raw form, workchain and hash, has a colon; the user-friendly ones are base64. Those
    // are kept as typed, since rewriting them would lose the bounce flag.
    return text.includes(':') ? displayAddress : text
  }

  /** Which jettons a message moves isn't always more than the node's word. */
  private async listWarnings(messages: TonMessage[]): Promise<string[]> {
    const owner = await this.getAccountAddress()
    // A failed lookup gives undefined and adds no warning here; `buildActions` shows such a
    // message as an unknown action instead.
    const moved = await Promise.all(
      messages
        .filter(({ payload }) => decodePayload(payload).jetton)
        .map(({ address }) =>
          this.client.findJetton({ jettonWallet: address, owner }).catch(() => undefined),
        ),
    )
    // One unproven jetton is enough, and several still give a single warning.
    const isTold = moved.some((jetton) => jetton && !jetton.isProven)
    return isTold ? [appLocale.intl.formatMessage({ id: ETranslations.sig_token_unproven })] : []
  }

  /** What goes along with jettons, and isn't shown as a transfer since the most of it may come back. */
  private async describeAttachedCoins({
    unsignedTx: { swapInfo, stakingInfo },
    messages,
    actions,
  }: {
    unsignedTx: UnsignedTx
    messages: TonMessage[]
    actions: DecodedTxAction[]
  }): Promise<{ amount: string; symbol: string } | undefined> {
    if (swapInfo || stakingInfo) return undefined
    const { decimals, symbol } = await this.getNetwork()
    const units = messages.reduce((sum, { amount }) => sum + BigInt(amount), 0n)
    const shown = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    // If messages carry 1.05 coins in all and the actions show 1 as sent, 0.05 is left to report.
    // Nothing is reported when the transfers shown account for everything.
    const rest = shown
      .filter(({ isNative }) => isNative)
      .reduce((left, { amount }) => left.minus(amount), toDecimal(writeAmount({ units, decimals })))
    return rest.gt(0) ? { amount: rest.toFixed(), symbol } : undefined
  }

  private async describeActions({
    unsignedTx: { swapInfo, stakingInfo, transfersInfo = [] },
    messages,
  }: {
    unsignedTx: UnsignedTx
    messages: TonMessage[]
  }): Promise<DecodedTxAction[]> {
    const { client } = this
    const [owner, network] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    if (swapInfo) {
      // Only the last message tells where a swap goes: to the recipient of its jettons or, if it
      // moves none, to the address it is sent to.
      const { address = '', payload } = messages.at(-1) ?? {}
      const swapToAddress = decodePayload(payload).jetton?.toAddress ?? address
      return [await this.buildInternalSwapAction({ swapInfo, swapToAddress })]
    }
    if (stakingInfo) return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: owner })]
    const context = {
      owner,
      network,
      // The raw form isn't shown.
      recipients: transfersInfo.map(({ to }) => to).filter((to) => !to.includes(':')),
      client,
      getToken: this.getToken,
      buildTransfer: this.buildTransferAction,
    }
    // One message can give several actions, hence the flattening. The order of messages is kept,
    // so the first action belongs to the first message.
    return (await Promise.all(messages.map((message) => buildActions({ ...context, message })))).flat()
  }
}

/** Whom each message tells what, with coins or jettons. */
const listMemos = (messages: TonMessage[]): { to: string; memo: string }[] =>
  messages.flatMap(({ address, payload }) => {
    // For jettons the message itself goes to the contract that holds them, so the recipient is
    // taken from the payload. A plain comment goes before one inside a jetton transfer, and empty
    // ones are left out.
    const { comment, jetton } = decodePayload(payload)
    const memo = comment ?? jetton?.comment
    return memo ? [{ to: jetton?.toAddress ?? address, memo }] : []
  })
