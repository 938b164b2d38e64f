/*
 * Builds, prices, checks and describes payments on Nervos CKB. A payment starts in
 * `buildEncodedTx` from the account's free cells, with a fee that goes by size; once a fee is
 * chosen, `updateUnsignedTx` builds it again with that fixed fee. Both end in `buildFrom`, and
 * cells that were fetched anew are also compared with the transactions that made them.
 * `buildDecodedTx` reads amounts and fee back from the encoded transaction, so what is shown
 * follows what gets signed.
 */
import { BigNumber } from 'bignumber.js'
import { calculateFeeForSend } from '@chains/display'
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
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { readOnlyTransfer } from '../base/payments/readOnlyTransfer'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  PrecheckUnsignedTxParams,
  UpdateUnsignedTxParams,
  ValidateSendAmountParams,
} from '../base/types'
import { listTransfers } from './actions/listTransfers'
import { readAddress, toAccountAddress } from './addresses/ckbAddress'
import { getFeeRate } from './client/askCkb'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { buildTransfer, checkLeastAmount } from './transactions/buildTransfer'
import { sumCapacities, toCoin } from './transactions/ckbTx'
import type { CkbCell } from './transactions/ckbTx'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxCkb } from './transactions/encodedTx'
import { VaultNodeBase } from './VaultNodeBase'

/**
 * What a build needs: the cells it may draw on, the one transfer, and a fee in the coin's smallest
 * units for a size in bytes.
 */
type Terms = { cells: CkbCell[]; transfer: TransferInfo; getFee: (txSize: number) => bigint }

/** Works with Nervos CKB, where value lies in cells that also hold tokens. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    hw: KeyringHardware,
    watching: KeyringWatching,
  })

  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAddress(text)
    if ('problem' in address) return refuseAddress(address.problem)
    // An address all in capitals is valid as well, so it is lowered first. One with the key's lock
    // is then rewritten in the first form; others keep their lowered text.
    return { ...acceptAddress(text), normalizedAddress: toAccountAddress(text.toLowerCase()) }
  }

  /** Tokens go by the arguments of their type. */
  override async checkIsTokenAddress(text: string): Promise<boolean> {
    // At least 32 whole bytes: `0x` and 64 hex digits pass, 65 digits don't.
    return /^0x([0-9a-f]{2}){32,}$/i.test(text)
  }

  override async validateSendAmount({ amount, to, isNative }: ValidateSendAmountParams): Promise<void> {
    const address = readAddress(to)
    // Tokens, empty amounts and unreadable addresses pass without a word here; `validateAddress`
    // is what tells the problem of an address.
    if (!isNative || !amount || 'problem' in address) return
    const network = await this.getNetwork()
    const capacity = parseAmount({ amount, decimals: network.decimals })
    // Empty data and no type: the least amount is judged for a cell that holds only the coin.
    checkLeastAmount({ payment: { lock: address.lock, data: '0x', capacity }, network })
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate,
  }: BuildEncodedTxParams): Promise<EncodedTxCkb> {
    // What can be refused by itself comes first.
    const transfer = readOnlyTransfer(transfersInfo)
    // A given rate spares the question to the network; `??` lets even a rate of 0 count as given.
    const [cells, feeRate] = await Promise.all([
      this.fetchFreeCells(),
      specifiedFeeRate ?? getFeeRate(this.network),
    ])
    // The rate is for 1000 bytes, and the fee is rounded up so that it never falls below the rate:
    // 355 bytes at 1001 give 355.355, so 356. Without the rounding `BigInt` would throw on the
    // fraction.
    const getFee = (txSize: number) =>
      BigInt(toDecimal(feeRate).times(txSize).div(1000).toFixed(0, BigNumber.ROUND_CEIL))
    return this.buildAnew({ cells, transfer, getFee })
  }

  override async _buildUnsignedTxFromEncodedTx(
    params: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>,
  ): Promise<UnsignedTx> {
    // Both values were stored with the encoded transaction when it was built; here they are only
    // lifted to where the unsigned one carries them.
    const { txSize, spendable } = readEncodedTx(params.encodedTx)
    return { ...params, txSize, spendable }
  }

  /** With the same cells, unless the fee takes more. It is the one that is shown, which goes by the first size. */
  override async updateUnsignedTx({ unsignedTx, feeInfo }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    if (!feeInfo) return unsignedTx
    // The transaction has a fee of its own so far, which nobody was shown.
    if (!feeInfo.feeCkb?.feeRate) throw new KelvraLocalError('The fee has no price of a byte')
    const transfer = readOnlyTransfer(unsignedTx.transfersInfo ?? [])
    // This is the size of the first build, even after several changes of the fee, because each
    // update writes it back below.
    const { cells, txSize } = readEncodedTx(unsignedTx.encodedTx)
    const { decimals } = await this.getNetwork()
    const { totalNative } = calculateFeeForSend({ feeInfo, txSize, nativeTokenPrice: 0 })
    const fee = parseAmount({ amount: totalNative, decimals })
    // The fee no longer depends on the size: a rebuild with more cells still pays the amount that
    // was shown.
    const terms = { transfer, getFee: () => fee }
    // Whatever makes the first build fail leads to a second one from fresh cells. If that fails
    // too, its error reaches the caller.
    const encodedTx = await this.buildFrom({ ...terms, cells }).catch(async () =>
      this.buildAnew({ ...terms, cells: await this.fetchFreeCells() }),
    )
    // The given object itself is changed and returned. The old `txSize` replaces that of the new
    // build, so the next fee starts from the same size.
    return Object.assign(unsignedTx, { encodedTx: { ...encodedTx, txSize } })
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    // Other timings pass unchecked; the cells are compared with those of other payments only at
    // confirmation.
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    const coins = readEncodedTx(encodedTx).cells.map(({ outPoint }) => toCoin(outPoint))
    await checkCoinsAreFree({ vault: this, coins, uuid })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [owner, { decimals }, action] = await Promise.all([
      this.getAccountAddress(),
      this.getNetwork(),
      this.describeAction({ unsignedTx, encodedTx }),
    ])
    // The fee is written nowhere in a transaction: it is what the cells bring in beyond what the
    // outputs take. Cells of 100 and 50 with outputs of 149 leave a fee of 1.
    const given = sumCapacities(encodedTx.cells.map(({ cellOutput }) => cellOutput))
    const fee = given - sumCapacities(encodedTx.tx.outputs)
    return this.createDecodedTx({
      owner,
      to: action.assetTransfer?.to ?? '',
      actions: [action],
      totalFeeInNative: writeAmount({ units: fee, decimals }),
      encodedTx,
    })
  }

  private async describeAction({
    unsignedTx: { swapInfo, transfersInfo = [] },
    encodedTx: { tx },
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxCkb
  }): Promise<DecodedTxAction> {
    const from = await this.getAccountAddress()
    // The address as typed goes along so that it is shown again in that form, where it names the
    // same lock as the output.
    const transfers = await listTransfers({
      tx,
      from,
      typedTo: transfersInfo[0]?.to,
      network: await this.getNetwork(),
      getToken: this.getToken,
    })
    // The first transfer decides the recipient, also for a swap; without transfers it stays empty.
    const to = transfers[0]?.to ?? ''
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    return this.buildTxTransferAssetAction({ from, to, transfers })
  }

  /** From cells that a node has just told. */
  private async buildAnew(terms: Terms): Promise<EncodedTxCkb> {
    // The build comes first, because it picks the cells: only the picked ones need their
    // transactions fetched and compared.
    const encodedTx = await this.buildFrom(terms)
    await this.checkCells(encodedTx.cells)
    return encodedTx
  }

  /**
   * Change goes back to the account's own lock. The cells aren't compared here, so fresh ones have
   * to come through `buildAnew`; `updateUnsignedTx` calls this directly only with cells that the
   * transaction already has.
   */
  private async buildFrom({ cells, transfer, getFee }: Terms): Promise<EncodedTxCkb> {
    const [changeLock, network] = await Promise.all([this.getLock(), this.getNetwork()])
    return buildTransfer({ transfer, cells, changeLock, getFee, network })
  }
}
