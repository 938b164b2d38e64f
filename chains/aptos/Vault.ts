/*
 * Turns transfers and calls into Aptos transactions, prepares them for signing and describes them.
 * A transfer starts as a sender and a payload. Fee, sequence number and deadline are put on in
 * later steps, which read encodedTx and pass a changed one on. It becomes bytes late, in
 * generateTransaction, once for the fee's trial run and again for signing, so a change made
 * between the two still counts. Questions to the network go through the client of the parent
 * class.
 */
import { InvalidAddress, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  SignTransactionParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { canBeEarnOrder } from './actions/canBeEarnOrder'
import { readAptosAddress } from './addresses/aptosAddress'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { attachFee } from './transactions/attachFee'
import { attachNonce, readNonce } from './transactions/attachNonce'
import { buildSimulation } from './transactions/buildSimulation'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxAptos } from './transactions/encodedTx'
import { generateTransferCoin } from './transactions/generateTransferCoin'
import { generateUnsignedTransaction } from './transactions/generateUnsignedTransaction'
import { getExpirationTimestampSecs } from './transactions/getExpirationTimestampSecs'
import { readCall, readWork } from './transactions/readCall'
import { readGasLimit } from './transactions/readGasLimit'
import { readSender } from './transactions/readSender'
import { renewExpiration } from './transactions/renewExpiration'
import { sendAll } from './transactions/sendAll'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Aptos. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /**
   * An accepted address comes back in small letters. "0x1" is refused because all 64 digits are
   * required, and so is the same address written out with its 63 zeros.
   */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAptosAddress(text)
    return address ? acceptAddress(address) : refuseAddress()
  }

  /** Coins go by their type, other tokens by the address of an object. */
  override async checkIsTokenAddress(text: string): Promise<boolean> {
    // "0xa" and "0x1::aptos_coin::AptosCoin" pass, but "0x1::coin" doesn't: module and name come
    // together or not at all.
    return /^0x[\da-f]{1,64}(::\w+::\w+(<.+>)?)?$/i.test(text)
  }

  /** The network's library also takes addresses without their beginning. */
  protected override async writeTokenAddress(address: string): Promise<string> {
    // The pattern matches the empty place at the start, so "a::b::C" becomes "0xa::b::C" and "0xa"
    // stays as it is.
    return this.normalizeAddress(address.replace(/^(?!0x)/, '0x'))
  }

  /**
   * Takes exactly one transfer. An amount of 1.5 with 8 decimals goes into the payload as
   * 150000000 units, and an empty tokenAddress there means the network's own coin.
   */
  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxAptos> {
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo?.to) throw new KelvraLocalError('Invalid transferInfo.to params')
    if (others.length > 0) throw new KelvraInternalError('Batch transfers not supported')
    const { tokenInfo, amount } = transferInfo
    if (!tokenInfo) throw new KelvraLocalError('Invalid transferInfo.tokenInfo params, should not be empty')
    const to = readAptosAddress(transferInfo.to)
    if (!to) throw new InvalidAddress()
    const { decimals, isNative, address } = tokenInfo
    return {
      sender: await this.getAccountAddress(),
      payload: generateTransferCoin({
        to,
        units: parseAmount({ amount, decimals }),
        tokenAddress: isNative ? '' : address,
      }),
    }
  }

  override async _buildUnsignedTxFromEncodedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    // The account's address fills in for a missing sender. One that is given stays, since the
    // account may be paying the fee for somebody else's transaction.
    const { sender = await this.getAccountAddress(), ...encodedTx } = readEncodedTx(unsignedTx.encodedTx)
    const expiration = getExpirationTimestampSecs()
    return { ...unsignedTx, encodedTx: renewExpiration({ encodedTx: { sender, ...encodedTx }, expiration }) }
  }

  /**
   * Each step works on the result of the one before, and the deadline is renewed last, whatever
   * else has changed. Unlike its neighbours, this method writes into the unsignedTx it was given,
   * so whoever holds that object sees the change. Its nonce is replaced only when nonceInfo came
   * along.
   */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    let encodedTx = readEncodedTx(unsignedTx.encodedTx)
    if (feeInfo) encodedTx = attachFee({ encodedTx, feeInfo })
    if (nonceInfo) encodedTx = attachNonce({ encodedTx, ...nonceInfo })
    // Applies to transfers, not to a site's call. The maximum is an amount of the network's own
    // coin, hence the network's decimals.
    if (nativeAmountInfo?.maxSendAmount && unsignedTx.transfersInfo) {
      const { decimals } = await this.getNetwork()
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      encodedTx = sendAll({ encodedTx, units })
    }
    encodedTx = renewExpiration({ encodedTx, expiration: getExpirationTimestampSecs() })
    return Object.assign(unsignedTx, { encodedTx, ...(nonceInfo && { nonce: readNonce(encodedTx) }) })
  }

  /** By the network's clock: the phone's may be wrong. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // If the node fails, so does the renewal: there is no falling back on the phone's clock.
    const { timestampSecs } = await this.client.getLedgerInfo()
    const expiration = getExpirationTimestampSecs(timestampSecs)
    return { ...unsignedTx, encodedTx: renewExpiration({ encodedTx, expiration }) }
  }

  /** Only the network's node knows how the arguments of a call are written. */
  override async signTransaction({ unsignedTx, ...params }: SignTransactionParams): Promise<SignedTx> {
    // Built anew from encodedTx, these bytes replace any rawTxUnsigned from before. They are what
    // signTx reads, as hex without "0x".
    const transaction = await this.generateTransaction(readEncodedTx(unsignedTx.encodedTx))
    const rawTxUnsigned = transaction.bcsToHex().toStringWithoutPrefix()
    return super.signTransaction({ ...params, unsignedTx: { ...unsignedTx, rawTxUnsigned } })
  }

  /** The network tells the gas of what it has tried out. */
  override async buildEstimateFeeParams({
    encodedTx: given,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown }> {
    if (!given) return {}
    const { payload, ...encodedTx } = readEncodedTx(given)
    const { address, pub } = await this.getAccount()
    // The price of zero stands before the spread, so a price that encodedTx already has wins over
    // it. The private key isn't needed here.
    const [transaction, publicKey] = await Promise.all([
      this.generateTransaction({ gas_unit_price: '0', ...encodedTx, payload }),
      // Nobody knows the key of an address that is only watched. Its hash will do.
      pub || this.client.getAccount(address).then(({ authenticationKey }) => authenticationKey),
    ])
    const rawSignTx = await buildSimulation({ transaction, publicKey })
    // The payload's fields now lie beside the others, no longer under a payload of their own.
    return { encodedTx: { ...encodedTx, ...payload, rawSignTx } }
  }

  override async buildDecodedTx({
    unsignedTx,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    // The two differ when the account only pays the fee: the signer is then the transaction's
    // sender, and the owner is still this account.
    const signer = readSender(encodedTx) ?? owner
    const actions = await this.describeActions({ unsignedTx, encodedTx, owner, signer })
    return this.createDecodedTx({
      owner,
      signer,
      to: actions[0]?.assetTransfer?.to,
      nonce: readNonce(encodedTx) ?? unsignedTx.nonce ?? 0,
      actions,
      encodedTx,
      workId: identifyWork(readWork(encodedTx)),
      extraInfo: saveToLocalHistory ? null : readGasLimit(encodedTx, owner),
    })
  }

  /**
   * Trimmed first, because the pattern matches only at the very start: " ed25519-priv-0x12" goes
   * on as "0x12".
   */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    // Some wallets write its kind before it.
    return super.readPrivateKey(text.trim().replace(/^ed25519-priv-/, ''))
  }

  private async generateTransaction(encodedTx: EncodedTxAptos) {
    const chainId = Number(await this.getNetworkChainId())
    return generateUnsignedTransaction({ client: this.client, chainId, encodedTx })
  }

  private async describeActions({
    unsignedTx: { swapInfo, stakingInfo },
    encodedTx,
    owner,
    signer: from,
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxAptos
    owner: string
    signer: string
  }): Promise<DecodedTxAction[]> {
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    const call = readCall(encodedTx)
    // Having stakingInfo isn't enough. A call to 0x1::delegation_pool:: may pass for the order,
    // but 0x1::aptos_account::transfer goes on to buildActions and is shown as what it is.
    if (stakingInfo && canBeEarnOrder(call)) {
      return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: owner })]
    }
    // Both functions are handed over without their object, so they have to stay bound to it in the
    // parent class.
    return buildActions({
      accountAddress: owner,
      from,
      call,
      network: await this.getNetwork(),
      getToken: this.getToken,
      buildTransfer: this.buildTransferAction,
    })
  }
}
