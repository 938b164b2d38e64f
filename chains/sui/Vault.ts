/*
 * Builds, edits, completes, tries out and describes Sui transactions for one account. Between its
 * methods a transaction travels as text in rawTx beside its sender; a method reads it into a
 * Transaction, and those that change it write it back through the dialect. A payment starts in
 * buildEncodedTx without its final coins, may get another amount or fee in updateUnsignedTx, and
 * is completed in renewUnsignedTx, which compares its coins with those of payments already sent.
 * buildDecodedTx reads the same text for display and tells as unknown what it can't put into
 * words. The types of objects are asked of the node through one memoized function that these paths
 * share.
 */
import { Transaction } from '@mysten/sui/transactions'
import type { TransactionData } from '@mysten/sui/transactions'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { InvalidAddress, KelvraInternalError, UnreadableAnswerError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../base/actions/describeTokenTransfer'
import { getSentTxs } from '../base/coins/getSentTxs'
import { listTakenCoins } from '../base/coins/listTakenCoins'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { readOnlyTransfer } from '../base/payments/readOnlyTransfer'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  HoldingChange,
  OrderTrial,
  SwapCallParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { fetchCoins } from './client/fetchCoins'
import { readEncodedTx, readTransaction } from './transactions/encodedTx'
import type { EncodedTxSui } from './transactions/encodedTx'
import { readPrivateKeyText } from './core/privateKeyText'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { buildTransfer } from './transactions/buildTransfer'
import { checkIsCoinType, normalizeCoinType, readCoinType } from './transactions/coinTypes'
import { completeTransfer } from './transactions/completeTransfer'
import { completeTx } from './transactions/completeTx'
import { countChanges } from './transactions/countChanges'
import { findCoins } from './transactions/findCoins'
import { listGifts } from './transactions/listGifts'
import { readPayments, readTransfers } from './transactions/readTransfers'
import { readWork } from './transactions/readWork'
import type { SuiTransfer } from './transactions/readTransfers'
import { checkCoinsAreFree, refuseTakenCoins } from './transactions/checkCoinsAreFree'
import { writeFee } from './transactions/writeFee'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Sui. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /** What a coin is of never changes. */
  private readonly fetchType = memoize(async (id: string): Promise<string> => {
    // The node leaves the type out unless showType asks for it, and then even a known coin would
    // end in the error below.
    const { data } = await this.getClient().getObject({ id, options: { showType: true } })
    if (!data?.type) throw new UnreadableAnswerError('The node doesn’t know a coin of the transaction')
    return data.type
  })

  /** Test networks have the same addresses. Bare digits may be an address of another chain, or a private key. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    // Sui's dialect takes 64 digits with or without "0x", so the bare ones have to be sorted out
    // before it is asked.
    const address = /^[\da-f]{64}$/i.test(text) ? undefined : this.dialect.readAddress(text)
    if (!address) return refuseAddress()
    // The address passed on is the one that was read, not the text: with Sui's dialect, "0xAB…"
    // goes on as "0xab…".
    return acceptAddress(this.dialect.writeAddress(address))
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return checkIsCoinType(text, this.dialect)
  }

  protected override async writeTokenAddress(address: string): Promise<string> {
    return normalizeCoinType(address, this.dialect)
  }

  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    // The chain's own written form is tried first. The base class gets the text just where that
    // gives nothing.
    return readPrivateKeyText(text, this.dialect) ?? super.readPrivateKey(text)
  }

  /**
   * Makes the first form of a payment. For a token, findCoins looks for coins that are worth the
   * units; for the coin that pays the fees, token and coins stay undefined and nothing is looked
   * up. With 9 decimals, an amount of 1.5 stands for 1500000000 units.
   */
  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxSui> {
    const { to, amount, tokenInfo } = readOnlyTransfer(transfersInfo)
    // Written as a negation so that undefined and NaN fail too, which a plain "decimals < 0" would
    // let through. A token with 0 decimals passes.
    if (!tokenInfo || !(tokenInfo.decimals >= 0)) {
      throw new KelvraInternalError('Token decimals is required')
    }
    const sender = await this.getAccountAddress()
    const units = parseAmount({ amount, decimals: tokenInfo.decimals })
    const address = this.readAddress(sender)
    const token = this.describeToken(tokenInfo)
    const coins = token && (await findCoins({ client: this.getClient(), address, ...token, units }))
    if (coins === 'taken') return refuseTakenCoins()
    // The sender is needed twice: inside the transaction in the form that Sui's library reads, and
    // beside it as the account itself writes it.
    return this.writeTx(
      buildTransfer({ sender: address, to: this.readAddress(to), units, coins, coinType: token?.coinType }),
      sender,
    )
  }

  /**
   * Takes over a new amount first and a new fee second, since a new amount replaces the whole
   * transaction. A fee written before that would be in an object that is then given up.
   */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    feeInfoEditable = true,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { sender, disableEditTx } = readEncodedTx(unsignedTx.encodedTx)
    let tx = readTransaction(unsignedTx.encodedTx, this.dialect)
    const { maxSendAmount } = nativeAmountInfo ?? {}
    if (maxSendAmount) {
      const [transfer, ...others] = readTransfers(tx.getData()) ?? []
      // Rebuilding keeps a single transfer, so a transaction with two of them is left as it is, or
      // the second would be lost. One with a coinId pays in a token, which the greatest amount of
      // the native coin says nothing about.
      if (transfer && !transfer.coinId && others.length === 0) {
        const { decimals } = await this.getNetwork()
        const units = parseAmount({ amount: maxSendAmount, decimals })
        // The old fee data goes along into the new transaction, for the case that no fee is
        // written below.
        const { gasData: fee } = tx.getData()
        tx = buildTransfer({ sender: this.readAddress(sender), to: transfer.to, units, fee })
      }
    }
    if (feeInfo && feeInfoEditable && !disableEditTx) writeFee({ tx, feeInfo })
    // Changes the caller's own object and returns that same one. renewUnsignedTx, in contrast,
    // returns a copy.
    return Object.assign(unsignedTx, { encodedTx: this.rewriteTx(unsignedTx.encodedTx, tx) })
  }

  /** Only now the payment gets its coins and its end. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    // With transfersInfo missing or empty, tokenInfo is undefined, and the transaction is
    // completed as a general one in the else branch.
    const { encodedTx, transfersInfo: [{ tokenInfo } = {}] = [], uuid } = unsignedTx
    const { coinType } = this.dialect
    // A function rather than a list, so that each call reads the sent transactions anew. The
    // transaction's own uuid is left out, or its own coins could count as taken when it is
    // renewed.
    const getTaken = async () => listTakenCoins({ sent: await getSentTxs(this), exceptUuid: uuid })
    const owner = { client: this.getClient(), address: this.readAddress(readEncodedTx(encodedTx).sender) }
    let tx = readTransaction(encodedTx, this.dialect)
    const [transfer, ...others] = readTransfers(tx.getData()) ?? []
    if (tokenInfo && transfer && others.length === 0) {
      const { symbol } = tokenInfo
      // A transfer without a coinId moves the coin that pays the fees, and then token stays
      // undefined.
      const token = transfer.coinId ? { coinType: await this.findCoinType(transfer), symbol } : undefined
      const coin = { coinType, symbol: (await this.getNetwork()).symbol }
      tx = await completeTransfer({ ...owner, ...transfer, tx, token, coin, getTaken })
    } else {
      // Completes tx in place, whereas completeTransfer above returns the transaction that is to
      // be used.
      await completeTx({ ...owner, tx, coinType, taken: await getTaken() })
    }
    // The list is fetched once more because another payment may have gone out while the coins were
    // being found.
    checkCoinsAreFree({ tx, taken: await getTaken() })
    return { ...unsignedTx, encodedTx: this.rewriteTx(encodedTx, tx) }
  }

  /** NFTs, stakes, and all coins at once. Others are named. */
  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    const gifts = listGifts(readTransaction(unsignedTx.encodedTx, this.dialect).getData())
    // A gift without an id counts as no coin, without a question to the node. For one named coin
    // and one gift without an id this gives [true, false], so the answer is true; without gifts it
    // is false.
    const areCoins = await Promise.all(gifts.map(({ id }) => id !== undefined && this.checkIsCoin(id)))
    return areCoins.includes(false)
  }

  override readonly hasTrials = true

  /** What goes into a call beside coins, such as the key to a deposit, could bring out more than is counted. */
  override async tryOrder({ encodedTx, holdings, traded }: OrderTrial): Promise<HoldingChange[] | undefined> {
    const { dialect } = this
    const client = this.getClient()
    const sender = this.readAddress(await this.getAccountAddress())
    const tx = readTransaction(encodedTx, dialect)
    // Nothing is sent here, so no coins are held back and the taken set is empty. The transaction
    // must be complete before it can be built for the dry run.
    await completeTx({ tx, client, address: sender, coinType: dialect.coinType, taken: new Set() })
    // Plain values and shared objects have no ImmOrOwnedObject and drop out as empty lists. What
    // remains are the objects that have to be coins.
    const things = tx.getData().inputs.flatMap(({ Object: thing }) => thing?.ImmOrOwnedObject?.objectId ?? [])
    if ((await Promise.all(things.map((id) => this.checkIsCoin(id)))).includes(false)) return undefined
    const transactionBlock = await tx.build({ client })
    const { effects, balanceChanges } = await client.dryRunTransactionBlock({ transactionBlock })
    // Undefined says that there is no result. An empty list would read as an order that changes
    // nothing.
    if (effects.status.status !== 'success') return undefined
    // Where somebody else pays the gas, gasData names that owner, and the gas must not be counted
    // as the sender's.
    const payer = tx.getData().gasData.owner ?? sender
    return countChanges({ balanceChanges, gasUsed: effects.gasUsed, payer, holdings, traded, dialect })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { encodedTx } = unsignedTx
    const actions = await this.describeActions(unsignedTx)
    return this.createDecodedTx({
      owner: await this.getAccountAddress(),
      signer: readEncodedTx(encodedTx).sender,
      to: actions[0]?.assetTransfer?.to,
      actions,
      encodedTx,
      workId: identifyWork(readWork(readTransaction(encodedTx, this.dialect))),
    })
  }

  override async buildOkxSwapEncodedTx({ okxTx: { from, data } }: SwapCallParams): Promise<EncodedTxSui> {
    // The address is compared before the data is read, because it becomes the sender of the
    // transaction that is written.
    if (from !== (await this.getAccountAddress())) throw new KelvraInternalError('Invalid from address')
    return this.writeTx(readTransaction({ rawTx: data, sender: from }, this.dialect), from)
  }

  /** Swaps come as whole transactions, the others as what one is to do. */
  override async buildInternalDappEncodedTx({
    internalDappTx,
    internalDappType,
  }: {
    internalDappTx: unknown
    internalDappType: EInternalDappEnum
  }): Promise<EncodedTxSui> {
    if (typeof internalDappTx !== 'string' || !internalDappTx) {
      throw new KelvraInternalError('Invalid internal dapp transaction')
    }
    const sender = await this.getAccountAddress()
    // Sui's library reads addresses in Sui's form, so they are put into it before the text is
    // parsed.
    const text = this.dialect.readAllAddresses(internalDappTx)
    const tx =
      internalDappType === EInternalDappEnum.Swap ? Transaction.from(text) : Transaction.fromKind(text)
    // A kind has no sender of its own, while a whole transaction may bring one. Either way, this
    // account's is set.
    tx.setSender(this.readAddress(sender))
    return this.writeTx(tx, sender)
  }

  /**
   * Tells a swap or staking order from what is known of it, and anything else from the transaction
   * itself. Then it lists payments and given coins, and adds an unknown action unless the payments
   * are everything and each could be described.
   */
  private async describeActions({
    encodedTx,
    transfersInfo,
    swapInfo,
    stakingInfo,
  }: UnsignedTx): Promise<DecodedTxAction[]> {
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    const { sender: from } = readEncodedTx(encodedTx)
    const data = readTransaction(encodedTx, this.dialect).getData()
    const { payments, isAll } = readPayments(data)
    // A provider's server may have put a mere payment in an order's place.
    if (stakingInfo && !(isAll && payments.length > 0)) {
      return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: from })]
    }
    // Between calls, coins also return to the account.
    const owner = this.readAddress(from)
    const transfers = isAll
      ? payments
      : [...payments.filter(({ to }) => to !== owner), ...(await this.listGivenCoins(data))]
    const described = await Promise.all(
      transfers.map(async (transfer) => {
        // Where the payments are all there is, a failed lookup fails the whole description instead
        // of showing a part as if it were complete.
        const describing = this.describeTransfer({ from, transfer, transfersInfo })
        // Beside what can't be read, it stops nothing.
        return isAll ? describing : describing.catch(() => undefined)
      }),
    )
    const known = described.filter((transfer) => transfer !== undefined)
    const actions = await Promise.all(known.map(this.buildTransferAction))
    // If one of three transfers is of a token nobody knows, known has 2 entries and described 3.
    // The result is two transfers and an unknown action marked as of a token.
    const isOfToken = known.length < described.length
    if (isAll && known.length > 0 && !isOfToken) return actions
    return [...actions, { type: EDecodedTxActionType.UNKNOWN, isOfToken, unknownAction: { from, to: '' } }]
  }

  /** Nothing for a token that nobody knows: its amount could be anything. */
  private async describeTransfer({
    from,
    transfer,
    transfersInfo = [],
  }: {
    from: string
    transfer: SuiTransfer
    transfersInfo?: TransferInfo[]
  }): Promise<DecodedTxTransferInfo | undefined> {
    const { dialect } = this
    const { units } = transfer
    const to = dialect.writeAddress(transfer.to)
    const coinType = await this.findCoinType(transfer)
    // Types are compared in normalized form, since the same type can be written in several ways.
    // The token is then looked up under the address as it was asked for.
    const asked = transfersInfo.find(
      ({ tokenInfo }) => tokenInfo && normalizeCoinType(tokenInfo.address, dialect) === coinType,
    )
    const tokenIdOnNetwork = asked?.tokenInfo?.address ?? coinType
    const token = await this.getToken(tokenIdOnNetwork)
    // This comes before the check for a missing token, so the native coin is described even where
    // getToken finds nothing.
    if (coinType === dialect.coinType) {
      return describeCoinTransfer({ token, network: await this.getNetwork(), from, to, units })
    }
    if (!token) return undefined
    return describeTokenTransfer({ token, id: tokenIdOnNetwork, from, to, units })
  }

  /**
   * Asks the node as little as possible: no coinId means the native coin, a known coinType is used
   * directly, and just the rest needs the object's type. From "0x2::coin::Coin<0x2::sui::SUI>" the
   * part in brackets is what counts.
   */
  private async findCoinType({ coinId, coinType }: SuiTransfer): Promise<string> {
    if (coinId === undefined) return this.dialect.coinType
    return normalizeCoinType(coinType ?? readCoinType(await this.fetchType(coinId)), this.dialect)
  }

  /** Of what is given away whole, the coins. Of the one that pays the fee, nobody can tell yet how much it is. */
  private async listGivenCoins(data: TransactionData): Promise<SuiTransfer[]> {
    const client = this.getClient()
    const given = await Promise.all(
      listGifts(data).map(async ({ id, to }) => {
        if (id === undefined || !(await this.checkIsCoin(id))) return []
        // The units are a filler that the type demands; findCoinType doesn't read them.
        const coinType = await this.findCoinType({ coinId: id, to, units: 0n })
        const coins = await fetchCoins({ client, address: data.sender ?? '', coinType })
        // The worth of a coin is found by its id in the sender's list. One that is no longer there
        // is left out, but describeActions still adds its unknown action.
        return coins.flatMap(({ objectId, units }) =>
          objectId === id ? [{ to, units, coinId: id, coinType }] : [],
        )
      }),
    )
    return given.flat()
  }

  private async checkIsCoin(id: string): Promise<boolean> {
    const type = await this.fetchType(id)
    // readCoinType gives back unchanged what is no coin, so a difference marks a coin.
    return readCoinType(type) !== type
  }

  /** Nothing for the coin that pays the fees. */
  private describeToken({ isNative, address, symbol }: TokenInfo) {
    // Comparing the type as well recognizes the native coin when isNative isn't set.
    const coinType = normalizeCoinType(address, this.dialect)
    return isNative || coinType === this.dialect.coinType ? undefined : { coinType, symbol }
  }

  /**
   * Fails rather than returning nothing, so callers can put the result straight into a
   * transaction.
   */
  private readAddress(text: string): string {
    const address = this.dialect.readAddress(text)
    if (!address) throw new InvalidAddress()
    return address
  }

  private writeTx(tx: Transaction, sender: string): EncodedTxSui {
    return { rawTx: this.dialect.writeTransaction(tx), sender }
  }

  /**
   * Replaces the text and keeps the other fields, such as disableEditTx and requestType, which
   * later steps read.
   */
  private rewriteTx(encodedTx: unknown, tx: Transaction): EncodedTxSui {
    return { ...readEncodedTx(encodedTx), rawTx: this.dialect.writeTransaction(tx) }
  }
}
