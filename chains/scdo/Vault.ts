/*
 * Builds, completes, describes and sends payments of SCDO's own coin. A payment starts in
 * buildEncodedTx with provisional nonce and gas, gets the real ones in updateUnsignedTx, is signed
 * by the hardware keyring and goes to a node through ClientScdo. Whatever comes back in as an
 * encoded transaction passes readEncodedTx first, so the methods here work with whole numbers from
 * zero up to the largest that JSON carries exactly. The nonce also decides which payments exclude
 * each other and whether a sent one can still go through.
 */
import { base64 } from '@scure/base'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { ServerAddressVaultBase } from '../base/ServerAddressVaultBase'
import { describeSpends } from '../base/payments/describeSpends'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  KnownPayment,
  NodeState,
  SendToNodeParams,
  TxClaims,
  TxObstacle,
  UpdateUnsignedTxParams,
} from '../base/types'
import { ClientScdo } from './client/ClientScdo'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { readNodeRefusal } from './payments/readNodeRefusal'
import { readEncodedTx, toJsonNumber } from './transactions/encodedTx'
import type { EncodedTxScdo } from './transactions/encodedTx'

/** Works with SCDO. */
export class Vault extends ServerAddressVaultBase {
  override readonly keyringMap = createKeyringMap({ hw: KeyringHardware })

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxScdo> {
    // Exactly one transfer is taken. An empty list and a second transfer are both refused before
    // the network is looked up.
    const [transfer, ...others] = transfersInfo
    if (!transfer) throw new KelvraLocalError('transfersInfo is required')
    if (others.length > 0) throw new KelvraLocalError('Batch transfer is not supported')
    const { from: From, to: To, amount, tokenInfo } = transfer
    if (!tokenInfo) throw new KelvraLocalError('tokenInfo is required')
    // The network takes the fee for any call, also for one that moves no token.
    if (!tokenInfo.isNative) throw new NotImplemented()
    const { decimals } = await this.getNetwork()
    // Nonce and gas are provisional until updateUnsignedTx writes them. With 8 decimals, an amount
    // of "1.5" becomes 150000000, and one above Number.MAX_SAFE_INTEGER units throws in
    // toJsonNumber.
    return {
      Type: 0,
      From,
      To,
      Amount: toJsonNumber(parseAmount({ amount, decimals })),
      AccountNonce: 0,
      GasPrice: 1,
      GasLimit: 0,
      Timestamp: 0,
      Payload: '',
    }
  }

  override async updateUnsignedTx({
    unsignedTx,
    nonceInfo,
    feeInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { nonce } = nonceInfo ?? {}
    const { maxSendAmount } = nativeAmountInfo ?? {}
    const { decimals } = await this.getNetwork()
    const read = (text: string, digits: number) =>
      toJsonNumber(parseAmount({ amount: text, decimals: digits }))
    const { gas, common } = feeInfo ?? {}
    // Later spreads win over the transaction as it was, and what isn't given stays as it is. The
    // nonce is compared with undefined because 0 is a valid first nonce. Fee info without gas sets
    // both gas fields to 0.
    const encodedTx: EncodedTxScdo = {
      ...readEncodedTx(unsignedTx.encodedTx),
      ...(nonce !== undefined && { AccountNonce: nonce }),
      ...(common && {
        GasPrice: gas ? read(gas.gasPrice, common.feeDecimals) : 0,
        GasLimit: gas ? read(gas.gasLimit, 0) : 0,
      }),
      ...(maxSendAmount !== undefined && { Amount: read(maxSendAmount, decimals) }),
    }
    return { ...unsignedTx, encodedTx, ...(nonce !== undefined && { nonce }) }
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    // From can be an empty string and still pass readEncodedTx; the account itself then counts as
    // the signer.
    return this.createDecodedTx({
      owner,
      signer: encodedTx.From || owner,
      to: encodedTx.To,
      nonce: encodedTx.AccountNonce,
      actions: [await this.describeAction(encodedTx)],
      encodedTx,
      extraInfo: {},
    })
  }

  protected override async sendToNode({ rpc, signedTx: { rawTx, txid } }: SendToNodeParams): Promise<string> {
    // Undoes the packing of KeyringHardware.signTransaction, base64 around JSON, because the node
    // takes the object itself. A change to one side needs the same change to the other.
    const transaction: unknown = JSON.parse(bytesHelpers.bytesToText(base64.decode(rawTx)))
    await new ClientScdo({ url: rpc }).broadcastTransaction(transaction)
    // This is the hash that the device gave when it signed. The node's answer isn't read; a call
    // that rejects ends the method before this line.
    return txid
  }

  protected override async readNode(rpcUrl: string): Promise<NodeState> {
    const { blockHeight } = await new ClientScdo({ url: rpcUrl }).getBlockHeight()
    return { bestBlockNumber: blockHeight }
  }

  override readonly readRefusal = readNodeRefusal

  /** The account's next number. Of what the server tells, nobody knows whose number it is. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    const { encodedTx, nonce } = decodedTx
    // Without the transaction there is nothing to claim. Otherwise two payments with nonce 7 both
    // claim "nonce 7" and so exclude each other, and the nonce also gives their order.
    if (encodedTx === undefined) return { exclusive: [], spends: {} }
    return { exclusive: [`nonce ${nonce}`], order: nonce, spends: describeSpends(decodedTx) }
  }

  /** Each number is used once, and by none that comes later. */
  override async findObstacle({ decodedTx: { txid, nonce } }: KnownPayment): Promise<TxObstacle | undefined> {
    const { accountId, networkId, backgroundApi } = this
    const account = { accountId, networkId, withNonce: true }
    const { nonce: next = 0 } = await backgroundApi.serviceAccountProfile.fetchAccountDetails(account)
    // For a payment with nonce 5, a next nonce of 5 or less leaves its place open. At 6 the place
    // is taken, which is an obstacle unless the node knows this very transaction. An account
    // without a nonce counts as 0, so no obstacle is found for it.
    return next <= nonce || (await this.isTransactionKnown({ txid })) ? undefined : {}
  }

  private async describeAction({
    From: from,
    To: to,
    Amount,
    Payload,
  }: EncodedTxScdo): Promise<DecodedTxAction> {
    // A call that moves no coins can't be shown as a transfer. One that has a payload and also
    // pays something is shown by its amount. BigInt would throw on a fraction, but readEncodedTx
    // has let through whole numbers only.
    if (Payload && Amount === 0) return { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to } }
    return this.buildCoinTransferAction({ from, to, units: BigInt(Amount) })
  }
}
