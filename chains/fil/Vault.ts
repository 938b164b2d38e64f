/*
 * Turns a requested FIL transfer into a Filecoin message, completes it and translates it back for
 * display. buildEncodedTx makes the message from a single transfer, updateUnsignedTx then fills in
 * fee, nonce or maximum amount, and buildDecodedTx reads the result. These three pass the message
 * through readEncodedTx, so they work on one shape whatever the caller hands in. The network's
 * isTestnet flag decides between f and t addresses, and its decimals decide how amounts become
 * whole units. Private keys are also read here, bare or in the exported form that
 * CoreChainSoftware writes.
 */
import { base64 } from '@scure/base'
import { InvalidAddress, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { attachFee } from './transactions/attachFee'
import { EProtocolIndicator, findEvmAccount, parseAddress, writeKeyAddress } from './addresses/filAddress'
import { ETransferMethod, readEncodedTx, readLink } from './transactions/encodedTx'
import type { FilEncodedTx } from './transactions/encodedTx'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { validateFilAddress } from './addresses/validateFilAddress'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Filecoin. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    onlyAvailableOnCertainNetworks: true,
    hw: KeyringHardware,
  })

  /**
   * The text must fit the network as well as be well formed: a correct t1… address is refused on
   * mainnet, with the network as the reason.
   */
  override async validateAddress(text: string): Promise<AddressValidation> {
    return validateFilAddress({ text, isTestnet: (await this.getNetwork()).isTestnet })
  }

  override async buildAccountAddressDetail(
    params: BuildAccountAddressDetailParams,
  ): Promise<AccountAddressDetail> {
    const { networkId, account } = params
    const { pub: publicKey, address: accountAddress, addresses } = account
    const { isTestnet } = await this.getNetwork()
    // A public key wins over any stored address, because the same key is written f1… on mainnet
    // and t1… on a testnet. Without a key, the account's own address comes first, then the one
    // stored for this network.
    const address = publicKey
      ? writeKeyAddress({ publicKey, isTestnet })
      : accountAddress || (addresses[networkId] ?? '')
    return super.buildAccountAddressDetail({ ...params, account: { ...account, address } })
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<FilEncodedTx> {
    // A message has one recipient, so exactly one transfer gets through: an empty list and a
    // second entry both throw before the network is asked for anything.
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo) throw new KelvraInternalError()
    if (others.length > 0) throw new KelvraInternalError('Batch transfers not supported')
    const { from, to, amount, tokenInfo } = transferInfo
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    const [{ isValid, normalizedAddress: To }, { decimals }] = await Promise.all([
      this.validateAddress(to),
      this.getNetwork(),
    ])
    if (!isValid) throw new InvalidAddress()
    // Parsing has to wait for the validity check, as parseAddress throws for bad text. The
    // recipient's protocol picks the method: 0xd388… stands for f410f2oek…, protocol 4, and gets
    // the EVM method, while 0xff00…04d2 stands for f01234, protocol 0, and gets the ordinary one.
    const isOfEvm = parseAddress(To).protocol === EProtocolIndicator.DELEGATED
    return readEncodedTx({
      From: from,
      To,
      Value: parseAmount({ amount, decimals }).toString(),
      Method: isOfEvm ? ETransferMethod.EVM : ETransferMethod.FIL,
    })
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    let encodedTx = readEncodedTx(unsignedTx.encodedTx)
    if (feeInfo) encodedTx = attachFee({ encodedTx, feeInfo })
    // The test is on the object and not on the number, so that nonce 0, the first of a new
    // account, is set too.
    if (nonceInfo) encodedTx = { ...encodedTx, Nonce: nonceInfo.nonce }
    if (nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      // Replaces the Value set earlier. With 18 decimals, 1.5 becomes 1500000000000000000.
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      encodedTx = { ...encodedTx, Value: units.toString() }
    }
    // Changes the caller's own object and returns it. The nonce is written both inside the message
    // and beside it, and the two must stay equal.
    return Object.assign(unsignedTx, { encodedTx, ...(nonceInfo && { nonce: nonceInfo.nonce }) })
  }

  override async buildDecodedTx({
    unsignedTx: { encodedTx, transfersInfo = [] },
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { From: from, To, Value: units, Nonce: nonce } = readEncodedTx(encodedTx)
    const { isTestnet } = await this.getNetwork()
    // As the user wrote it, who compares what is shown with that.
    const typed = transfersInfo.find(({ to: text }) => findEvmAccount({ text, isTestnet }) === To)
    // Only recipients typed as 0x… can match, since findEvmAccount gives nothing for other text.
    // The rest are shown as the message has them.
    const to = typed?.to ?? To
    return this.createDecodedTx({
      txid: readLink(isPlainObject(encodedTx) ? encodedTx.CID : undefined),
      owner: await this.getAccountAddress(),
      signer: from,
      to,
      nonce,
      actions: [await this.buildCoinTransferAction({ from, to, units })],
      encodedTx,
    })
  }

  /** A key by itself, or as nodes export it. */
  protected override async readPrivateKey(text: string): Promise<string | undefined> {
    const { bytesToHex, hexToBytes, bytesToText } = bytesHelpers
    const hex = hexHelpers.stripHexPrefix(text.trim())
    // The exported form is JSON of 80 bytes: 34 around the key and its base64 of 44 characters for
    // 32 bytes, with two quotes, which makes 160 hex digits. Any other length is left to the base
    // class as a plain key.
    if (hex.length !== 160) return super.readPrivateKey(text)
    try {
      const exported: unknown = JSON.parse(bytesToText(hexToBytes(hex)))
      const key = isPlainObject(exported) ? String(exported.PrivateKey) : ''
      // The await keeps a rejection inside the try, so that it ends as undefined like broken hex,
      // JSON or base64 does.
      return await super.readPrivateKey(bytesToHex(base64.decode(key)))
    } catch {
      return undefined
    }
  }
}
