/*
 * Builds Nexa payments, fits them to the fee the user picks and describes them for display. A
 * payment starts in buildEncodedTx, with coins from the base class and a fee by rate;
 * _buildUnsignedTxFromEncodedTx wraps the result, and updateUnsignedTx builds it anew from the
 * same transfersInfo once a fee is chosen. Both builds go through buildFrom, which sends change to
 * the account's own address. The coins are checked once more at confirmation.
 */
import { BigNumber } from 'bignumber.js'
import { calculateFeeForSend } from '@chains/display'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { KelvraLocalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  PrecheckUnsignedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { readAddress } from './addresses/nexaAddress'
import { readKeyText } from './core/extendedKey'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { buildTransfer, readPayment } from './transactions/buildTransfer'
import type { Coins } from './transactions/buildTransfer'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxNexa } from './transactions/encodedTx'
import { toCoin, VaultNodeBase } from './VaultNodeBase'

/** In coins for each byte. */
const DEFAULT_FEE_RATE = '0.03'

/** Works with Nexa. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    hd: KeyringHd,
    hw: KeyringHardware,
    imported: KeyringImported,
  })

  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAddress(text)
    // A readable address with a test network's prefix is refused as 'network'; whatever else can't
    // be read or paid is refused as 'address'.
    return 'problem' in address ? refuseAddress(address.problem) : acceptAddress(text)
  }

  override async validateXprvt(xprvt: string): Promise<{ isValid: boolean }> {
    // The key has to have the right length and version and let the account's key be derived;
    // otherwise readKeyText gives undefined.
    return { isValid: readKeyText(xprvt) !== undefined }
  }

  /** What is exported, and comes back, is the account's extended key. */
  protected override async readPrivateKey(): Promise<string | undefined> {
    return undefined
  }

  override async getPrivateKeyFromImported({ input }: { input: string }): Promise<{ privateKey: string }> {
    const key = readKeyText(await decodeSensitiveTextAsync({ encodedText: input }))
    // The extended key is encoded again as hex, not as the text that came in. Text that
    // readKeyText can't read raises no error here.
    return { privateKey: key ? await encodeSensitiveTextAsync({ text: key }) : '' }
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate = DEFAULT_FEE_RATE,
  }: BuildEncodedTxParams): Promise<EncodedTxNexa> {
    // What can be refused by itself comes first.
    const transfer = readPayment(transfersInfo)
    const [coins, { decimals }] = await Promise.all([this._collectUTXOsInfoByApi(), this.getNetwork()])
    // The rate comes in coins for each byte and is needed in the smallest units: with 2 decimals,
    // 0.03 becomes 3.
    const rate = toDecimal(specifiedFeeRate).shiftedBy(decimals)
    // Units can't be split, so the fee is rounded up and never falls below the rate: 2.5 units for
    // each of 219 bytes are 547.5, which becomes 548.
    const getFee = (txSize: number) => BigInt(rate.times(txSize).toFixed(0, BigNumber.ROUND_CEIL))
    return this.buildFrom({ coins, transfer, getFee })
  }

  override async _buildUnsignedTxFromEncodedTx(
    params: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>,
  ): Promise<UnsignedTx> {
    const { estimateTxSize: txSize, spendable, tooMany } = readEncodedTx(params.encodedTx)
    // The estimated size goes along as txSize, beside what the build found out about the coins.
    return { ...params, txSize, spendable, leftBehind: { tooMany, tooSmall: '0' } }
  }

  /** With the same coins, unless the fee takes more. It is the one that is shown, which goes by the first size. */
  override async updateUnsignedTx({ unsignedTx, feeInfo }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Without a chosen fee the transaction stays as it was built.
    if (!feeInfo) return unsignedTx
    // The transaction has a fee of its own so far, which nobody was shown.
    if (!feeInfo.feeUTXO?.feeRate) throw new KelvraLocalError('The fee has no price of a byte')
    const transfer = readPayment(unsignedTx.transfersInfo ?? [])
    const { inputs, estimateTxSize } = readEncodedTx(unsignedTx.encodedTx)
    const { decimals } = await this.getNetwork()
    // The fee is reckoned from the size of the first build, as on the screen, and not from the
    // size that the new build will have.
    const { totalNative } = calculateFeeForSend({ feeInfo, txSize: estimateTxSize, nativeTokenPrice: 0 })
    const fee = parseAmount({ amount: totalNative, decimals })
    // getFee leaves out the size it is given, so the fee stays the same however many coins are
    // taken.
    const build = (coins: Coins) => this.buildFrom({ coins, transfer, getFee: () => fee })
    // The first try offers just the coins that are in the transaction already. If that fails, for
    // whatever reason, the coins are fetched again and the choice is free; a failure of this
    // second try reaches the caller.
    const encodedTx = await build({ all: inputs, free: inputs }).catch(async () =>
      build(await this._collectUTXOsInfoByApi()),
    )
    // The first size is put back over that of the new build. If 219 bytes grow to 360 by another
    // coin, the next update still reckons with 219 and gets the same fee for the same rate. The
    // given object itself is changed, so its holders see the new transaction.
    return Object.assign(unsignedTx, { encodedTx: { ...encodedTx, estimateTxSize } })
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    // At other times the check is skipped.
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    await checkCoinsAreFree({ vault: this, coins: readEncodedTx(encodedTx).inputs.map(toCoin), uuid })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [account, { decimals }, action] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      this.describeAction({ unsignedTx, encodedTx }),
    ])
    const { address: owner } = account
    // The fee shown is the one written in the transaction, turned from units into coins, not one
    // reckoned again.
    return this.createDecodedTx({
      owner,
      to: action.assetTransfer?.to ?? '',
      actions: [action],
      xpub: await this.getXpubFromAccount(account),
      totalFeeInNative: writeAmount({ units: encodedTx.gas, decimals }),
      encodedTx,
    })
  }

  private async describeAction({
    unsignedTx: { swapInfo },
    encodedTx: { outputs },
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxNexa
  }): Promise<DecodedTxAction> {
    const [from, network, token] = await Promise.all([
      this.getAccountAddress(),
      this.getNetwork(),
      this.getToken(''),
    ])
    // The first output counts as the receiver.
    const to = outputs[0]?.address ?? ''
    // A swap is told by its swapInfo and this address; otherwise each output becomes a transfer of
    // its own.
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    const transfers = outputs.map(({ address, satoshis: units }) =>
      describeCoinTransfer({ token, network, from, to: address, units }),
    )
    return this.buildTxTransferAssetAction({ from, to, transfers })
  }

  private async buildFrom(terms: {
    coins: Coins
    transfer: TransferInfo
    getFee: (txSize: number) => bigint
  }): Promise<EncodedTxNexa> {
    // Change returns to the address that pays.
    const [changeAddress, network] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    return buildTransfer({ ...terms, changeAddress, network })
  }
}
