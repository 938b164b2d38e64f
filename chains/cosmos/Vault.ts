/*
 * Turns a transfer on a Cosmos network into an unsigned transaction, adjusts it, describes it to
 * the user and prepares it for a fee estimate. Between these steps the transaction travels as a
 * plain object: `buildEncodedTx` makes it, and the later methods read it back into a
 * `TransactionWrapper` first. `updateUnsignedTx` then sets number, fee and amount, and stores a
 * plain object again. Address prefix, native denomination and chain id are looked up for the
 * network at hand, so the same code serves many chains. What is asked of a node is in the base
 * class.
 */
import { BigNumber } from 'bignumber.js'
import { InvalidAddress, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { identifyWork } from '../base/actions/identifyWork'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import { KeyringWatchingBase } from '../base/keyrings/KeyringWatchingBase'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { readCosmosAddress, writeCosmosAddress } from './addresses/cosmosAddress'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { attachFee } from './transactions/attachFee'
import { buildSendMsgs } from './transactions/buildSendMsgs'
import type { CosmosEncodedTx } from './transactions/CosmosEncodedTx'
import { getMemo, listMessages, readWork } from './transactions/listMessages'
import { getFee } from './transactions/fee'
import { lowerToBalance } from './transactions/lowerToBalance'
import { readEncodedTx } from './transactions/readEncodedTx'
import { setSendAmount } from './transactions/sendAmount'
import { getSequence, setSequence } from './transactions/sequence'
import { isReadable, serializeSignedTx } from './transactions/signedTx'
import { TransactionWrapper } from './transactions/TransactionWrapper'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with the Cosmos Hub and its relatives. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    onlyAvailableOnCertainNetworks: true,
    hw: KeyringHardware,
    external: KeyringWatchingBase,
  })

  override async validateAddress(text: string): Promise<AddressValidation> {
    const [found, { addressPrefix }] = [readCosmosAddress(text), await this.getNetworkInfo()]
    if (found?.prefix === addressPrefix) return acceptAddress(found.address)
    // Validators have addresses of the same network, which can't be paid.
    const isOther = found && !found.prefix.startsWith(addressPrefix)
    // With the prefix "cosmos", an "osmo1…" address is refused as one of another network. One that
    // begins with "cosmosvaloper" gets no such reason, since its prefix starts with the network's
    // own.
    return refuseAddress(isOther ? 'network' : undefined)
  }

  /** Keys have addresses of 20 bytes, contracts of 32. */
  override async checkIsContract(address: string): Promise<boolean> {
    // The id is in hex, two digits for each byte, so 64 digits are 32 bytes. Text that can't be
    // read as an address gives false.
    return readCosmosAddress(address)?.id.length === 64
  }

  /** Tokens go by their denomination: "ibc/27394F…", "factory/osmo1…/name". */
  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return /^[a-z][\w/:.-]{2,127}$/i.test(text)
  }

  /** One key has an address on each network. Without the key, there is only the one that was given. */
  override async buildAccountAddressDetail({
    networkId,
    networkInfo: { addressPrefix: prefix },
    account: { pub: publicKey, address: ownAddress },
    externalAccountAddress = '',
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    // A public key outranks the stored address, which may have been written with another network's
    // prefix. An empty stored address also gives way to the external one.
    const address = publicKey
      ? writeCosmosAddress({ publicKey, prefix })
      : ownAddress || externalAccountAddress
    return {
      networkId,
      address,
      displayAddress: address,
      normalizedAddress: address,
      baseAddress: address,
      isValid: true,
      allowEmptyAddress: false,
    }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<CosmosEncodedTx> {
    // Exactly one transfer is taken: none and several both fail, before anything is asked of the
    // network.
    const [transfer, ...others] = transfersInfo
    if (!transfer) throw new KelvraLocalError('transfersInfo is required')
    if (others.length > 0) throw new KelvraInternalError('Only support one transfer')
    const { to, from, amount, tokenInfo, memo = '' } = transfer
    const recipient = await this.validateAddress(to)
    if (!recipient.isValid) throw new InvalidAddress()
    // An account for which no number or sequence is reported starts with 0 for both.
    const [network, nativeDenom, chainId, { accountNumber = 0, nonce = 0 }] = await Promise.all([
      this.getNetwork(),
      this.getNativeDenom(),
      this.getNetworkChainId(),
      this.fetchOwnDetails(),
    ])
    // Denomination and decimals are chosen as a pair: the decimals of one coin with the
    // denomination of another would send a wrong amount. A token without an address counts as the
    // native coin.
    const { address: denom, decimals } = tokenInfo?.address
      ? tokenInfo
      : { address: nativeDenom, decimals: network.decimals }
    const units = parseAmount({ amount, decimals }).toString()
    const msg = buildSendMsgs({ from, to: recipient.normalizedAddress, amount: units, denom })
    return new TransactionWrapper(
      {
        chain_id: chainId,
        account_number: String(accountNumber),
        sequence: String(nonce),
        // Until it is chosen.
        fee: { amount: [{ amount: '1', denom: nativeDenom }], gas: '0' },
        msgs: msg.aminoMsgs,
        memo,
      },
      msg,
    ).toObject()
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { transfersInfo, encodedTx = await this.buildEncodedTx({ transfersInfo }) } = unsignedTx
    // Either a fee or a number is enough, but a maximum amount alone is not. All three changes
    // build on the same wrapper, each taking what the one before it returned.
    if (!feeInfo && !nonceInfo) throw new KelvraInternalError('unsignedTx and feeInfo are required')
    let txWrapper = readEncodedTx(encodedTx)
    if (nonceInfo) txWrapper = setSequence(txWrapper, nonceInfo.nonce)
    if (feeInfo) txWrapper = attachFee({ txWrapper, feeInfo, nativeDenom: await this.getNativeDenom() })
    if (nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      // The fee is rounded up, so what it leaves is rounded down.
      const units = toDecimal(nativeAmountInfo.maxSendAmount).shiftedBy(decimals)
      // With 6 decimals, a maximum of 1.2345678 becomes 1234567.8 units and then 1234567. Rounded
      // up, it would ask for more than the fee leaves.
      txWrapper = setSendAmount(txWrapper, units.toFixed(0, BigNumber.ROUND_DOWN))
    }
    // The caller's own object is changed and returned. Its number is read from the finished
    // wrapper, so that it agrees with the transaction, and an earlier `feeInfo` stays if no new
    // one came.
    return Object.assign(unsignedTx, {
      encodedTx: txWrapper.toObject(),
      nonce: getSequence(txWrapper),
      ...(feeInfo && { feeInfo }),
    })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const txWrapper = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    // The order of the actions matters: the first one alone decides whom the payment is shown to
    // go to, by its transfer or else by its call.
    const actions = await this.describeActions({ unsignedTx, txWrapper, owner })
    const memo = getMemo(txWrapper)
    return this.createDecodedTx({
      owner,
      to: actions[0]?.assetTransfer?.to ?? actions[0]?.functionCall?.to,
      nonce: getSequence(txWrapper),
      actions,
      encodedTx: unsignedTx.encodedTx,
      workId: identifyWork(readWork(txWrapper)),
      extraInfo: memo ? { memo } : null,
    })
  }

  /** The server tries the transaction out, for which it needs no real signature. */
  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown }> {
    // Without a transaction, null or undefined goes back as it came.
    if (encodedTx == null) return { encodedTx }
    // If some message can't be serialized, only the gas limit that the transaction already carries
    // is handed on. `estimateFeeByApi` in the base class takes such a `gas` string as the limit of
    // every level and leaves the transaction out of its request.
    const whole = readEncodedTx(encodedTx)
    // Tried out without some of its messages, it would be given too little gas.
    if (!isReadable(whole)) return { encodedTx: { gas: getFee(whole).gas_limit } }
    const [{ pub: pubKey }, { balance }, nativeDenom] = await Promise.all([
      this.getAccount(),
      this.fetchOwnDetails(),
      this.getNativeDenom(),
    ])
    const txWrapper = lowerToBalance({ txWrapper: whole, balance, nativeDenom })
    const signature = { signatures: [new Uint8Array(64)] }
    const tx = serializeSignedTx({ txWrapper, signature, publicKey: { pubKey } })
    return { encodedTx: bytesHelpers.bytesToHex(tx) }
  }

  private async getNativeDenom(): Promise<string> {
    return (await this.getNetworkInfo()).nativeTokenAddress ?? ''
  }

  private async describeActions({
    unsignedTx: { swapInfo, stakingInfo },
    txWrapper,
    owner,
  }: {
    unsignedTx: UnsignedTx
    txWrapper: TransactionWrapper
    owner: string
  }): Promise<DecodedTxAction[]> {
    // A swap or staking that the wallet prepared itself is described from its own record, and the
    // messages aren't looked at. A swap comes first if both are there.
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo })]
    if (stakingInfo) return [await this.buildInternalStakingAction({ stakingInfo, accountAddress: owner })]
    const context = {
      owner,
      network: await this.getNetwork(),
      nativeDenom: await this.getNativeDenom(),
      getToken: this.getToken,
      buildTransfer: this.buildTransferAction,
    }
    const messages = listMessages(txWrapper)
    // One message can give several actions. They are flattened in the order of the messages,
    // whichever is described first.
    return (await Promise.all(messages.map((message) => buildActions({ ...context, message })))).flat()
  }
}
