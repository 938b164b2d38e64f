/*
 * Builds, renews and describes transactions of a NEAR account, and checks recipients and private
 * keys that are typed in. The serialized encodedTx carries a transaction from step to step:
 * methods decode it, change a copy and encode it again. buildEncodedTx leaves the nonce at 0, and
 * takePlace writes in the next number and a recent block, once when the unsigned transaction is
 * built and again when it is renewed. The last block at which it can get in travels in the payload
 * to the decoded transaction, where findObstacle of the base class reads it.
 */
import { actionCreators, createTransaction, Transaction } from '@near-js/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { InvalidAddress, KelvraInternalError, KelvraLocalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { listUsedNumbers } from '../base/payments/listUsedNumbers'
import { askInTime } from '../base/nodes/askInTime'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
  ValidateSendAmountParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { findStorageDeposit } from './actions/findStorageDeposit'
import { takesUnordered } from './actions/takesUnordered'
import { deserializeTransaction, serializeTransaction } from './transactions/encodedTx'
import { readPublicKey, writePublicKey } from './core/publicKey'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { buildTransferActions } from './transactions/buildTransferActions'
import { validateNearAddress } from './addresses/validateNearAddress'
import { VaultNodeBase } from './VaultNodeBase'

/** Any block: the right one is written in right before the signature. */
const placeholderBlockHash = '91737S76o1EfWfjxUQ4k3dyD3qmxDQ7hqgKUKxgxsSUW'
/** So many blocks after the one that it names, a transaction isn't taken any more. */
const lifetime = 86_400

/** Accounts called by their key come to be when somebody pays them. Names have to be there already. */
const isKeyAddress = (address: string): boolean => /^(?:[\da-f]{64}|0x[\da-f]{40})$/.test(address)

/** Coins for nobody come back without the fee. Tokens stay, for whoever takes the name first. */
const refuseMissing = (): never => {
  throw new KelvraInternalError({ key: ETranslations.send_account_missing })
}

/** Works with NEAR. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, hw: KeyringHardware })

  /**
   * The network decides which endings are refused: "ann.near" is turned down on testnet,
   * "ann.testnet" on mainnet.
   */
  override async validateAddress(text: string): Promise<AddressValidation> {
    return validateNearAddress({ text, isTestnet: (await this.getNetwork()).isTestnet })
  }

  /** A node that is silent refuses nobody. */
  override async validateSendAmount({ to }: Pick<ValidateSendAmountParams, 'to'>): Promise<void> {
    // Only a plain false refuses. Any other outcome of the timed question lets the amount pass,
    // and buildEncodedTx asks again.
    if (to && (await askInTime(() => this.checkIsThere(to))) === false) refuseMissing()
  }

  private async checkIsThere(address: string): Promise<boolean> {
    // For an address made from a key the node isn't asked at all.
    return isKeyAddress(address) || this.client.checkAccountExists(address)
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<string> {
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo) throw new KelvraInternalError('Invalid transfersInfo')
    // A transaction has one receiver here.
    if (others.length > 0) throw new NotImplemented()
    const { to, from, tokenInfo } = transferInfo
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    if (!(await this.validateAddress(to)).isValid) throw new InvalidAddress()
    const { isNative, address: tokenAddress } = tokenInfo
    // Coins need no place in a contract, so isRegistered is true for them without a request.
    const [isRegistered, { pub, address }, isThere] = await Promise.all([
      isNative || this.isStorageBalanceAvailable({ address: to, tokenAddress }),
      this.getAccount(),
      this.checkIsThere(to),
    ])
    // Stricter than validateSendAmount: there is no time limit here, and when the node's answer
    // fails, the whole build fails with it.
    if (!isThere) refuseMissing()
    // Tokens are moved by calling their contract, so the contract is the receiver and the
    // recipient stands in the call's arguments. Without a stored public key the address is read as
    // one, which works for accounts that are called by their key in hex.
    return serializeTransaction(
      createTransaction(
        from,
        readPublicKey(pub || address),
        isNative ? to : tokenAddress,
        0n,
        buildTransferActions({ transferInfo, isRegistered }),
        base58.decode(placeholderBlockHash),
      ),
    )
  }

  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx> {
    // transfersInfo has to stay on the result: renewUnsignedTx tells by it that the wallet built
    // this transaction itself.
    return this.takePlace({ encodedTx, transfersInfo })
  }

  override async updateUnsignedTx({
    unsignedTx,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Applies to sending everything; other transactions come back untouched.
    if (!nativeAmountInfo?.maxSendAmount) return unsignedTx
    const transaction = deserializeTransaction(unsignedTx.encodedTx)
    const [action, ...others] = transaction.actions
    // Replacing the actions below would drop further ones or turn a contract call into a payment,
    // so anything but one lone transfer throws.
    if (!action?.transfer || others.length > 0) {
      throw new KelvraInternalError('Only a single transfer of coins can send all of them')
    }
    const { decimals } = await this.getNetwork()
    // Into yoctoNEAR: with 24 decimals, "1.5" becomes 15 followed by 23 zeros.
    const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
    const updated = new Transaction({ ...transaction, actions: [actionCreators.transfer(units)] })
    // Changes the caller's object in place and returns that same object, unlike takePlace, which
    // makes a new one. Nonce and block hash stay as they were.
    return Object.assign(unsignedTx, { encodedTx: serializeTransaction(updated) })
  }

  /** A site knows its transaction as it is. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { transfersInfo = [], swapInfo } = unsignedTx
    // Transfers and swaps of the wallet get a fresh number and block. Without either mark the
    // transaction comes back with the nonce and block it was given.
    return transfersInfo.length > 0 || swapInfo ? this.takePlace(unsignedTx) : unsignedTx
  }

  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    // The bare name is the imported function, not this method, so this doesn't call itself.
    return takesUnordered(deserializeTransaction(unsignedTx.encodedTx))
  }

  override async buildDecodedTx({
    unsignedTx,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const transaction = deserializeTransaction(unsignedTx.encodedTx)
    const [actions, { decimals, symbol }] = await Promise.all([
      this.describeActions({ unsignedTx, transaction }),
      this.getNetwork(),
    ])
    // Undefined unless the transaction is a storage deposit followed by a token transfer for the
    // same holder. buildActions leaves that deposit out of its list, so it has to be told here.
    const units = findStorageDeposit(transaction)
    // A deposit of 0n is falsy and adds nothing. lastBlock is added only for the local history,
    // where a payment's fate is looked up later.
    const extraInfo = {
      ...(units && { storageDeposit: { amount: writeAmount({ units, decimals }), symbol } }),
      ...(saveToLocalHistory && { lastBlock: unsignedTx.payload?.lastBlock }),
    }
    // For a token transfer receiverId is the contract, so the recipient is taken from the first
    // action if that moves an asset.
    return this.createDecodedTx({
      owner: await this.getAccountAddress(),
      signer: transaction.signerId,
      to: actions[0]?.assetTransfer?.to ?? transaction.receiverId,
      actions,
      encodedTx: unsignedTx.encodedTx,
      extraInfo: Object.keys(extraInfo).length > 0 ? extraInfo : null,
    })
  }

  /** Both halves of the pair. A slip of the pen shows in halves that don't belong together. */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    const { bytesToHex } = bytesHelpers
    try {
      // Expects "ed25519:" and then 64 bytes in base58: the 32 secret ones, then the public key
      // that follows from them. Characters outside base58 make decode throw, which ends in
      // undefined like any other misfit.
      const [curve, encodedPair = ''] = text.trim().split(':')
      const pair = base58.decode(encodedPair)
      const key = pair.slice(0, 32)
      const isPair =
        pair.length === 64 && bytesToHex(ed25519.getPublicKey(key)) === bytesToHex(pair.slice(32))
      return curve === 'ed25519' && isPair ? bytesToHex(key) : undefined
    } catch {
      return undefined
    }
  }

  /** The next number of the account's key, and a new end. */
  private async takePlace(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    const { networkId, backgroundApi, client } = this
    const transaction = deserializeTransaction(unsignedTx.encodedTx)
    const { signerId: address } = transaction
    // The three don't depend on each other. The node's numbers cover what has reached a block; the
    // local history adds payments that may still be on their way.
    const [{ keys }, { blockHash, blockNumber }, history] = await Promise.all([
      client.getAccessKeys({ address }),
      client.getBestBlock(),
      backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress: address }),
    ])
    // An account can have several keys, and each counts its own numbers.
    const key = keys.find(({ pubkey }) => pubkey === writePublicKey(transaction.publicKey))
    // One past each number in the history, to compare with key.nonce, which getAccessKeys has
    // already raised by one.
    const used = listUsedNumbers(history).map((number = 0) => number + 1)
    // The highest candidate wins. If the chain has seen 7 and the history holds 9, key.nonce is 8,
    // used gives 10, and the nonce becomes 10. A key that the account doesn't list gets 0.
    const stamped = new Transaction({
      ...transaction,
      nonce: BigInt(key ? Math.max(key.nonce, ...used) : 0),
      blockHash: base58.decode(blockHash),
    })
    // Counted from the block whose hash is written in: at block 1,000 the last one is 87,400.
    const payload = { ...unsignedTx.payload, lastBlock: blockNumber + lifetime }
    return { ...unsignedTx, encodedTx: serializeTransaction(stamped), payload }
  }

  private async describeActions({
    unsignedTx: { swapInfo },
    transaction,
  }: {
    unsignedTx: UnsignedTx
    transaction: Transaction
  }): Promise<DecodedTxAction[]> {
    // A swap is told from its own data as one action, instead of by the contract calls that carry
    // it out.
    if (swapInfo) {
      return [await this.buildInternalSwapAction({ swapInfo, swapToAddress: transaction.receiverId })]
    }
    return buildActions({
      transaction,
      network: await this.getNetwork(),
      getToken: this.getToken,
      buildTransfer: this.buildTransferAction,
    })
  }
}
