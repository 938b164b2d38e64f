/*
 * Builds, reprices, checks and describes payments of Kaspa and its tokens. A payment starts in
 * buildEncodedTx from the account's coins, gets the chosen fee in updateUnsignedTx and is
 * explained by buildDecodedTx. Between these steps it travels as the encodedTx of the unsigned
 * transaction, which each step reads anew with readEncodedTx. Coins come from the base class,
 * which also talks to the nodes. Amounts inside a transaction are in sompi, while fees and the
 * maximum to send arrive in larger units and are converted here.
 */
import { BigNumber } from 'bignumber.js'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  FetchFeeEstimateParams,
  PrecheckUnsignedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { describeTransfer } from './actions/describeTransfer'
import { readAddress } from './addresses/kaspaAddress'
import { readWif } from './core/readWif'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { checkIsTick } from './krc20/transferScript'
import { buildTransfer, readPayment } from './transactions/buildTransfer'
import { composeTx } from './transactions/composeTx'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxKaspa, KaspaUtxo } from './transactions/encodedTx'
import { explainShortage } from './transactions/explainShortage'
import { VaultNodeBase } from './VaultNodeBase'

/** In sompi for each unit of mass. Nodes take no less. */
const DEFAULT_FEE_RATE = '1'

/** Works with Kaspa. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /**
   * The script that readAddress finds isn't needed here: only whether there is a problem counts,
   * and the text is accepted as it was typed.
   */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAddress(text)
    return 'problem' in address ? refuseAddress(address.problem) : acceptAddress(text)
  }

  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return checkIsTick(text)
  }

  /**
   * What the base class can read wins. WIF is tried only when that gives nothing, and only there
   * are spaces around the text cut off here.
   */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    return (await super.readPrivateKey(text)) ?? readWif(text.trim())
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate: price = DEFAULT_FEE_RATE,
  }: BuildEncodedTxParams): Promise<EncodedTxKaspa> {
    // What can be refused by itself comes first.
    const transfer = readPayment(transfersInfo)
    // The three don't depend on each other, so they are asked for at once. If one fails, nothing
    // is built.
    const [changeAddress, network, coins] = await Promise.all([
      this.getAccountAddress(),
      this.getNetwork(),
      this._collectUTXOsInfoByApi(),
    ])
    return buildTransfer({ transfer, changeAddress, network, coins, price })
  }

  /** With the same coins, unless the fee takes more. */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Without a fee there is nothing to change, and the caller gets the same object back.
    if (!feeInfo) return unsignedTx
    const { gas, common } = feeInfo
    if (!gas) throw new KelvraLocalError('gasLimit or gasPrice is not a string.')
    const network = await this.getNetwork()
    const { decimals } = network
    // In the unit in which it was shown.
    const price = parseAmount({ amount: gas.gasPrice, decimals: common.feeDecimals }).toString()
    // Mass is a plain count, so nothing is shifted. The price above does shift: with 8 decimals,
    // 0.00000002 becomes 2 sompi for each unit.
    const limit = parseAmount({ amount: gas.gasLimit, decimals: 0 }).toString()
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // The payment has to be the first output: its address and value are carried over into the new
    // transaction.
    const { address, value } = checkIsDefined(encodedTx.outputs[0])
    const { maxSendAmount } = nativeAmountInfo ?? {}
    // The maximum is written in whole coins and has to be shifted by the network's decimals. The
    // value of the output is in sompi already.
    const amount = maxSendAmount ? parseAmount({ amount: maxSendAmount, decimals }) : BigInt(value)
    const compose = (coins: KaspaUtxo[]) =>
      composeTx({ ...encodedTx, coins, payment: { address, amount }, feeInfo: { price, limit } })

    let updated = compose(encodedTx.inputs)
    if ('shortage' in updated) {
      const coins = await this._collectUTXOsInfoByApi()
      // The second try chooses among all coins that are free now and isn't bound to the earlier
      // inputs. If these don't suffice either, the shortage is thrown as an error.
      updated = compose(coins.free)
      if ('shortage' in updated) throw explainShortage({ ...updated, coins, network })
    }
    // Changes the caller's own object and returns it, so whoever holds unsignedTx sees the new
    // transaction as well.
    return Object.assign(unsignedTx, { encodedTx: updated })
  }

  /** The transaction itself tells best what it weighs. Prices are whole, or what is paid couldn't be what is shown. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams) {
    const { data } = (await super.estimateFeeByApi(params)).data
    // Without a transaction the limit stays undefined, and prices come without a mass.
    const gasLimit = params.encodedTx == null ? undefined : readEncodedTx(params.encodedTx).feeInfo.limit
    // With 8 decimals, 0.000000012 is 1.2 sompi, is rounded up to 2 and returns as 0.00000002. A
    // price of 0 would stay 0 after rounding, so it's lifted to the default rate of 1.
    const gas = data.gas?.map(({ gasPrice }) => {
      const price = toDecimal(gasPrice).shiftedBy(data.feeDecimals).integerValue(BigNumber.ROUND_CEIL)
      const usedPrice = BigNumber.max(price, DEFAULT_FEE_RATE).shiftedBy(-data.feeDecimals)
      return { gasPrice: usedPrice.toFixed(), gasLimit }
    })
    return { data: { data: { ...data, gas } } }
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    // Coins may be taken by another payment up to the last moment, so they are checked at the
    // confirmation. At other times this passes without a look.
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    await checkCoinsAreFree({ vault: this, coins: readEncodedTx(encodedTx).inputs, uuid })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [owner, action] = await Promise.all([
      this.getAccountAddress(),
      this.describeAction({ unsignedTx, encodedTx }),
    ])
    // An action without an asset transfer leaves the receiver empty.
    return this.createDecodedTx({
      owner,
      to: action.assetTransfer?.to ?? '',
      actions: [action],
      encodedTx,
    })
  }

  private async describeAction({
    unsignedTx: { swapInfo },
    encodedTx,
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxKaspa
  }): Promise<DecodedTxAction> {
    const transfer = await describeTransfer({
      encodedTx,
      network: await this.getNetwork(),
      getToken: this.getToken,
    })
    const { from, to } = transfer
    // A swap is shown as a swap even though the transaction looks like a transfer. The address
    // that it really pays is still handed on.
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    return this.buildTxTransferAssetAction({ from, to, transfers: [transfer] })
  }
}
