/*
 * Builds Bitcoin transactions and carries each one through pricing, checks, display and signing. A
 * payment collects coins, outputs and a change address, picks coins at a fee rate, and keeps those
 * three lists in the encoded transaction, so that a fee chosen later can pick again without
 * fetching anything. A PSBT with inputs to sign skips that second choice and keeps its inputs and
 * outputs as they came. Encoded transactions typed as unknown go through readEncodedTx before use,
 * and the coin lists are dropped from what is shown, parsed or returned as signed.
 */
import { EInternalDappEnum } from '@shared/enums/internalDapp'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import {
  BTCFreshAddressCanNotConnectDappError,
  InsufficientBalance,
  KelvraInternalError,
  KelvraLocalError,
} from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SignedTx } from '@shared/types/signedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { describeCoin } from '../base/coins/describeCoin'
import { getSentTxs } from '../base/coins/getSentTxs'
import type { BtcSignExtraInfo } from '../base/core/types'
import type {
  BtcSignContext,
  BtcSignContextParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  PrecheckUnsignedTxParams,
  SignTransactionParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { selectCoins } from '@chains/display/coins/selectCoins'
import type { CoinTerms } from '@chains/display/coins/selectCoins'
import { findPreviousTxs } from './core/findPreviousTxs'
import { needsPreviousTx } from './core/needsPreviousTx'
import { btcKeyringMap } from './keyrings/btcKeyringMap'
import { formatPsbtHex, parsePsbt } from './sdk/psbt'
import { buildActions, buildOutputActions, listPayments } from './transactions/buildActions'
import { buildChosenTx } from './transactions/buildChosenTx'
import { buildOutputs, describeOutputScript } from './transactions/buildOutputs'
import { buildSitePsbtTx } from './transactions/buildSitePsbtTx'
import { canBeEarnOrder } from './transactions/canBeEarnOrder'
import { describeShare } from './transactions/describeShare'
import { dropCoinLists, readEncodedTx } from './transactions/readEncodedTx'
import { findAddressPaths } from './addresses/findAddressPaths'
import { VaultNodeBase } from './VaultNodeBase'

/**
 * The rate here is in the main unit of the fee, not in the unit per byte that feeUTXO and the coin
 * selection use. buildTransferTx converts it.
 */
type TransferTerms = { transfersInfo: TransferInfo[]; specifiedFeeRate?: string }

/** What a usual payment takes, of one coin with two outputs. */
const BTC_TX_PLACEHOLDER_VSIZE = 141

/**
 * Both parts are needed: a hex without a list of inputs to sign counts as an ordinary transaction.
 * An empty list still counts as present, because an empty array is truthy.
 */
const checkIsPsbt = ({ psbtHex, inputsToSign }: BtcEncodedTx): boolean => Boolean(psbtHex && inputsToSign)

/** Works with Bitcoin, and is what the other chains of its family build on. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = btcKeyringMap

  override getBlockbookCoinName(): string {
    return 'Bitcoin'
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate,
  }: BuildEncodedTxParams): Promise<BtcEncodedTx> {
    // A missing list has become an empty one through the default, so both end in this error before
    // anything is fetched.
    if (transfersInfo.length === 0) throw new KelvraInternalError('transfersInfo is required')
    return this.buildTransferTx({ transfersInfo, specifiedFeeRate })
  }

  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx<BtcEncodedTx>> {
    const readTx = readEncodedTx(encodedTx)
    // A size that the transaction already has wins, and the placeholder fills in only for null or
    // undefined.
    return { txSize: readTx.txSize ?? BTC_TX_PLACEHOLDER_VSIZE, encodedTx: readTx, transfersInfo }
  }

  override async updateUnsignedTx({ unsignedTx, feeInfo }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Without a fee the same object goes back untouched, still with the coins it was built with.
    if (!feeInfo) return unsignedTx
    const { encodedTx, transfersInfo = [] } = unsignedTx
    const updated = await this._attachFeeInfoToEncodedTx({
      encodedTx: readEncodedTx(encodedTx),
      feeInfo,
      transfersInfo,
    })
    // Changes the object that was passed in, so whoever still holds it sees the new transaction
    // too. The old size stays where the new transaction has none of its own.
    return Object.assign(unsignedTx, { encodedTx: updated, txSize: updated.txSize ?? unsignedTx.txSize })
  }

  /** Chooses anew among the same coins, as the screens did to show what the fee comes to. */
  async _attachFeeInfoToEncodedTx({
    encodedTx,
    feeInfo: { feeUTXO },
    transfersInfo,
  }: {
    encodedTx: BtcEncodedTx
    feeInfo: FeeInfoUnit
    transfersInfo: TransferInfo[]
  }): Promise<BtcEncodedTx> {
    const { inputsForCoinSelect, outputsForCoinSelect, changeForCoinSelect } = encodedTx
    // Comes before the look at the fee, so a missing rate is no error for a PSBT. Picking other
    // coins would make it a different transaction from the one that was handed over.
    if (checkIsPsbt(encodedTx)) return encodedTx
    // The transaction has a fee of its own so far, which nobody was shown.
    if (!feeUTXO?.feeRate) throw new KelvraLocalError('The fee has no price of a byte')
    const { feeRate } = feeUTXO
    // The kept lists are enough to choose again without the network. The rate goes in as it is,
    // since the selection counts in the same unit.
    if (inputsForCoinSelect.length > 0) {
      return buildChosenTx({ inputsForCoinSelect, outputsForCoinSelect, changeForCoinSelect, feeRate })
    }
    // Without kept coins the payment has to be built from its transfers once more, so these become
    // required only here.
    if (transfersInfo.length === 0) throw new KelvraInternalError('transfersInfo is required')
    const { feeMeta } = await this.getNetwork()
    // buildTransferTx shifts the rate up by the same decimals, so it is shifted down first and
    // comes out unchanged. With 8 decimals, a rate of 12 becomes 0.00000012 here and 12 again
    // there. toFixed keeps such small numbers out of exponent notation.
    const specifiedFeeRate = toDecimal(feeRate).shiftedBy(-feeMeta.decimals).toFixed()
    return this.buildTransferTx({ transfersInfo, specifiedFeeRate })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [account, network, token] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      this.getToken(''),
    ])
    const { address: accountAddress } = account
    const parts = { encodedTx, accountAddress, network, token }
    // Only the first payment gives the recipient in the summary. A transaction that pays nobody
    // else leaves it empty, and further payments still show up through the actions.
    const to = listPayments(encodedTx)[0]?.address ?? ''
    // A recognised order replaces the general actions as a whole, so one transfer is not listed
    // twice. Undefined means that buildActions describes the transaction instead.
    const ownAction = await this.describeOrder({ ...parts, unsignedTx, to })
    return this.createDecodedTx({
      owner: accountAddress,
      to,
      actions: ownAction ? [ownAction] : buildActions(parts),
      ...(encodedTx.psbtShare && describeShare({ ...parts, psbtShare: encodedTx.psbtShare })),
      outputActions: buildOutputActions(parts),
      xpub: await this.getXpubFromAccount(account),
      encodedTx: dropCoinLists(encodedTx),
      ...(checkIsPsbt(encodedTx) && { isPsbt: true }),
    })
  }

  /** What is kept of a payment has no use for the coins that it left. */
  override async signTransaction(params: SignTransactionParams): Promise<SignedTx> {
    // The lists are still in place while the base class signs, and are removed from the result
    // alone. The unsigned transaction of the caller keeps them.
    const signedTx = await super.signTransaction(params)
    return { ...signedTx, encodedTx: dropCoinLists(readEncodedTx(signedTx.encodedTx)) }
  }

  /** Fees go by size alone: nobody has to be told which coins the account has. */
  override async buildEstimateFeeParams(): Promise<{ encodedTx?: undefined }> {
    return {}
  }

  override async buildParseTransactionParams({
    encodedTx,
  }: {
    encodedTx: unknown
  }): Promise<{ encodedTx: unknown }> {
    // Null and undefined both come out as undefined, so the reader is only given something to
    // read.
    return { encodedTx: encodedTx == null ? undefined : dropCoinLists(readEncodedTx(encodedTx)) }
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    // Two separate checks follow: whether the coins are still free, at confirmation only, and
    // whether one of them is frozen, at each timing for accounts that check inscriptions.
    const coins = readEncodedTx(encodedTx).inputs
    if (precheckTiming === ESendPreCheckTimingEnum.Confirm) {
      await checkCoinsAreFree({ vault: this, coins, uuid })
    }
    if (!(await this.checksInscriptions())) return
    // The frozen coins are asked for at this point rather than taken from the transaction, which
    // holds only the coins it was built with.
    const { frozenUtxoList } = await this._collectUTXOsInfoByApi()
    // A Set compares objects by identity, and the two lists come from different sources.
    // Describing each coin as a value is what lets equal coins match.
    const frozen = new Set(frozenUtxoList.map(describeCoin))
    if (coins.some((coin) => frozen.has(describeCoin(coin)))) {
      throw new KelvraInternalError({ key: ETranslations.feedback_unable_to_send_protected_ordinals })
    }
  }

  /**
   * Turns the PSBT of a built-in dapp into an encoded transaction, measured against the account
   * and its present coins. Fresh addresses rule out staking orders only, and that refusal comes
   * before anything is fetched or parsed.
   */
  override async buildInternalDappEncodedTx({
    internalDappTx: { psbtHex },
    internalDappType,
  }: {
    internalDappTx: { psbtHex: string }
    internalDappType: EInternalDappEnum
  }): Promise<BtcEncodedTx> {
    // The provider knows the account by one address only.
    if (internalDappType === EInternalDappEnum.Staking && (await this.isEnabledBtcFreshAddress())) {
      throw new BTCFreshAddressCanNotConnectDappError()
    }
    const [account, { utxoList: coins }] = await Promise.all([
      this.getAccount(),
      this._collectUTXOsInfoByApi(),
    ])
    const psbt = parsePsbt(formatPsbtHex(psbtHex))
    const network = this.getBtcForkNetwork()
    const encodedTx = buildSitePsbtTx({ psbt, network, account, coins, isProvider: true })
    // Whoever has such signatures can send the coins elsewhere.
    if (encodedTx.psbtShare?.partialSignatures.length) {
      throw new KelvraLocalError('The provider wants signatures that don’t cover the whole transaction')
    }
    return encodedTx
  }

  override async prepareBtcSignExtraInfo({
    unsignedTx,
    unsignedMessage,
  }: BtcSignContextParams): Promise<BtcSignContext> {
    // A message alone is enough. Both input lists are then empty, no address is looked up for
    // inputs, and the signing part adds nothing to the result.
    if (!unsignedTx && !unsignedMessage) throw new KelvraInternalError('Nothing to sign')
    const account = await this.getAccount()
    const encodedTx = unsignedTx && readEncodedTx(unsignedTx.encodedTx)
    const { inputs = [], inputsToSign = [] } = encodedTx ?? {}
    // Paths are needed just for the addresses that will sign. A PSBT with three inputs and one to
    // sign asks for one address, while a payment with three inputs has no such list and asks for
    // all three.
    const { relPaths, ...btcExtraInfo } = await findAddressPaths({
      account,
      addresses: [...inputsToSign, ...(inputsToSign.length > 0 ? [] : inputs)].map(({ address }) => address),
      coins: inputs,
      // Handed over as a function, so that the coins are fetched only if findAddressPaths calls
      // it.
      fetchCoins: async () => (await this._collectUTXOsInfoByApi()).utxoList,
    })
    const signing = encodedTx && (await this.collectSigningInfo(encodedTx))
    return { account, relPaths, btcExtraInfo: { ...btcExtraInfo, ...signing } }
  }

  /** A swap or an earn order is shown as what it was ordered as. */
  private async describeOrder({
    unsignedTx: { swapInfo, stakingInfo },
    encodedTx,
    accountAddress,
    network: { decimals },
    to,
  }: {
    unsignedTx: UnsignedTx
    encodedTx: BtcEncodedTx
    network: ServerNetwork
    accountAddress: string
    to: string
  }): Promise<DecodedTxAction | undefined> {
    // Swap details win if both kinds are present, and are not compared with the transaction here.
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    // Staking details come along with the transaction and may not fit it, so they count only if
    // canBeEarnOrder agrees. Otherwise the general actions show what the transaction really does.
    if (!stakingInfo || !canBeEarnOrder({ encodedTx, stakingInfo, accountAddress, decimals })) {
      return undefined
    }
    return this.buildInternalStakingAction({ stakingInfo, accountAddress, stakingToAddress: to })
  }

  /**
   * Gathers what the signer needs beyond keys: the address kinds of the inputs, and the full
   * previous transactions for inputs whose kind calls for them and whose PSBT doesn't already
   * carry them.
   */
  private async collectSigningInfo(
    encodedTx: BtcEncodedTx,
  ): Promise<Pick<BtcSignExtraInfo, 'inputAddressesEncodings' | 'nonWitnessPrevTxs'>> {
    const network = this.getBtcForkNetwork()
    const { inputs, inputsToSign = [], psbtShare, psbtHex = '' } = encodedTx
    const encodings = inputs.map(({ address }) => this.getEncoding(address))
    const psbt = checkIsPsbt(encodedTx) ? parsePsbt(psbtHex) : undefined
    // The position in inputs has to equal the input number in the PSBT: an entry to sign with
    // index 2 picks inputs[2]. Reordering inputs earlier would fetch proofs for the wrong coins.
    // Without a PSBT each input is signed.
    const signed = psbt ? inputs.filter((_, at) => inputsToSign.some(({ index }) => index === at)) : inputs
    // What paid these coins may not have been sent yet. It was held against them when the PSBT was read.
    const proven = inputs.filter((_, at) => psbt?.getInput(at).nonWitnessUtxo)
    // Signatures that can be used alone are shown as such, and have nothing to be joined with.
    const coinCount = psbtShare?.partialSignatures.length ? 1 : signed.length
    // Both lists are filtered from the same array, so includes can compare the objects themselves.
    // Without a PSBT nothing is proven yet, and needsPreviousTx alone decides.
    const unproven = signed.filter(
      (input) =>
        !proven.includes(input) &&
        needsPreviousTx({ encoding: this.getEncoding(input.address), coinCount, network }),
    )
    // Several coins can come from one transaction, and the Set asks for it once: three coins out
    // of two transactions make two ids.
    const nonWitnessPrevTxs = await this.collectTxsByApi([...new Set(unproven.map(({ txid }) => txid))])
    // Other transactions are put together of the same proofs.
    if (psbt) await findPreviousTxs({ inputs: unproven, previousTxs: nonWitnessPrevTxs })
    // Inputs whose address has no known kind are left out, so this list can be shorter than inputs
    // and its positions are no input numbers.
    return {
      inputAddressesEncodings: encodings.filter((encoding) => encoding !== undefined),
      nonWitnessPrevTxs,
    }
  }

  /**
   * Serves first builds and rebuilds alike. The network and account come first because the
   * outputs, the change address and the fee all depend on them.
   */
  private async buildTransferTx({ transfersInfo, specifiedFeeRate }: TransferTerms): Promise<BtcEncodedTx> {
    const [network, account] = await Promise.all([this.getNetwork(), this.getAccount()])
    // What can be refused by itself comes first.
    const outputsForCoinSelect = buildOutputs({ transfersInfo, network })
    // None of these three needs another's answer, so they run side by side. A given rate is
    // converted and becomes the only candidate, which means that no cheaper one is tried in its
    // place.
    const [inputsForCoinSelect, change, feeRates] = await Promise.all([
      this.fetchCoins(),
      // Its own address stays, while the one to receive at changes.
      this.getChangeAddress({
        dbAccount: { ...account, address: account.addressDetail.masterAddress || account.address },
      }),
      specifiedFeeRate
        ? [toDecimal(specifiedFeeRate).shiftedBy(network.feeMeta.decimals).toFixed()]
        : this.fetchFeeRates(account),
    ])
    const { impl } = network
    // The change address gets its script described like the outputs, since its size counts in the
    // fee as well.
    const changeForCoinSelect = { ...change, ...describeOutputScript({ address: change.address, impl }) }
    const terms: CoinTerms = { inputsForCoinSelect, outputsForCoinSelect, changeForCoinSelect }
    // The order of the candidates decides. With rates of 5 and 2, coins that can pay at 5 settle
    // it there, and 2 is tried only when they can't.
    const feeRate = feeRates.find((rate) => selectCoins({ ...terms, feeRate: rate }).isEnough)
    // Held change gets the chance to explain the shortfall with its own message. If it doesn't
    // throw, the build goes on at the first rate and buildChosenTx deals with the missing amount.
    if (feeRate === undefined) await this.checkIsNothingHeld()
    return buildChosenTx({ ...terms, feeRate: feeRate ?? feeRates[0] ?? '0' })
  }

  /** The balance still has the change of payments, which can't be spent until a node has taken them. */
  private async checkIsNothingHeld(): Promise<void> {
    const { pendingTxs, payments } = await getSentTxs(this)
    // A pending transaction counts only with a payment record that has no takenAt. One without a
    // record, or already taken by a node, doesn't explain a shortfall, and the method returns
    // quietly.
    if (!pendingTxs.some(({ id }) => payments[id] && payments[id].takenAt === undefined)) return
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_change_waiting })
    throw new InsufficientBalance({ message })
  }

  /** Without a chosen fee: the usual one, or where the account can't pay that, the lowest. */
  private async fetchFeeRates({ address: accountAddress }: NetworkAccount): Promise<string[]> {
    const { accountId, networkId } = this
    const { data } = await this.estimateFee({ accountId, networkId, accountAddress })
    const { defaultFeePresetIndex = 0 } = await this.getVaultSettings()
    // Reversed, the list has its last rate first, and the preset index counts from that end. It
    // isn't sorted here, so the first entry is the lowest only as long as the answer runs from
    // high to low. toReversed makes a copy and leaves the answer alone.
    const rates = (data.data.feeUTXO ?? []).map(({ feeRate }) => feeRate).toReversed()
    // A preset index beyond the list falls back to the first rate.
    const usual = rates[defaultFeePresetIndex] ?? rates[0]
    if (!usual) throw new KelvraInternalError('The network told no fees')
    // Rates of 9, 5 and 2 are reversed to 2, 5 and 9. Preset 1 then gives 5 and 2, while preset 0
    // gives 2 twice, which the Set joins into one, so the same rate isn't tried again.
    return [...new Set([usual, ...rates.slice(0, 1)])]
  }
}
