/*
 * Prepares accounts and signs for wallets whose keys stay on a device that talks through QR codes.
 * Accounts are derived here from the extended public key the device exported, unless an address is
 * being verified, which takes a scan in both directions. To sign, a request is built and shown,
 * and the scanned answer is then parsed and checked. Transactions travel as PSBTs, and messages as
 * sign requests that carry an id.
 */
import {
  buildPathFromTemplate,
  buildUtxoAddressRelPath,
  removePathLastSegment,
} from '@shared/accounts/derivationPaths'
import { EAirGapDataTypeBtc } from '@shared/airGap/EAirGapDataTypeBtc'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import {
  KelvraErrorAirGapAccountNotFound,
  KelvraErrorAirGapInvalidQrCode,
  KelvraLocalError,
  SignedOtherwiseError,
} from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { readAirGapSignature } from '../../base/airGap/readAirGapSignature'
import { UR_DEFAULT_ORIGIN } from '../../base/airGap/UR_DEFAULT_ORIGIN'
import type { AddressInfo } from '../../base/keyrings/AddressInfo'
import { KeyringQrBase } from '../../base/keyrings/KeyringQrBase'
import type {
  PreparedAccount,
  PrepareQrAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { scope } from '../core/scope'
import type { BtcCoreChainApi } from '../core/types'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { convertBtcForkXpub } from '../sdk/extendedKeys'
import { formatPsbtHex } from '../sdk/psbt'
import { readEncodedTx } from '../transactions/readEncodedTx'
import { buildAirGapPsbt } from './buildAirGapPsbt'
import { describeOwnKeys } from './describeOwnKeys'
import { finishPsbt } from './finishPsbt'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers

export class KeyringQr extends KeyringQrBase {
  override readonly coreApi: BtcCoreChainApi = scope.hd

  /** Devices export the account's key. */
  override normalizeGetMultiAccountsPath({ path }: { path: string }): string {
    // Drops the change and address segments: m/84'/0'/0'/0/0 becomes m/84'/0'/0'.
    return removePathLastSegment({ path, removeCount: 2 })
  }

  override async getChildPathTemplates(): Promise<{ childPathTemplates: string[] }> {
    // Supplies the part below the account's path, which normalizeGetMultiAccountsPath cuts off.
    return { childPathTemplates: [buildUtxoAddressRelPath()] }
  }

  override async prepareAccounts(params: PrepareQrAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareHdUtxoAccounts(params, {
      buildAddressesInfo: async ({ usedIndexes }) => {
        if (params.isVerifyAddressAction) {
          return this.verifyQrWalletAddressByTwoWayScan(params, { indexes: usedIndexes })
        }
        // Read once and shared by all indexes, which are then derived side by side. If one of them
        // fails, the whole preparation rejects.
        const wallet = await this.backgroundApi.localDb.getWallet({ walletId: this.walletId })
        return Promise.all(usedIndexes.map((index) => this.deriveAccount({ params, wallet, index })))
      },
    })
  }

  override async signTransaction({
    unsignedTx,
    signOnly,
  }: SignTransactionParams): Promise<SignedTx<BtcEncodedTx>> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const network = getBtcForkNetwork(await this.getNetworkImpl())
    // The extra info holds both the paths of the account's addresses and the previous
    // transactions; which of the two is used depends on the branch taken below.
    const [{ account, btcExtraInfo }, { btc }] = await Promise.all([
      this.vault.prepareBtcSignExtraInfo({ unsignedTx }),
      this.backgroundApi.serviceQrWallet.getAirGapSdk(),
    ])
    const { encoding } = await this.vault.validateAddress(account.address)
    // Set while the request is built and read when the answer arrives, so the builder has to run
    // first. finishPsbt needs the very PSBT that was sent to the device next to the one that came
    // back.
    let unsignedPsbt = ''
    return this.baseSignByQrcode({
      signRequestUrBuilder: async ({ xfp }) => {
        const { nonWitnessPrevTxs: previousTxs } = btcExtraInfo
        const xpub = checkIsDefined(account.xpub)
        const { psbtHex } = encodedTx
        // The fingerprint arrives as hex text and is passed on as a number: '0000000f' becomes 15.
        // Without the radix of 16 it would be read as decimal.
        const keys = { network, xpub, fingerprint: Number.parseInt(xfp, 16), encoding }
        // A transaction that already comes as a PSBT keeps it and goes through describeOwnKeys.
        // Otherwise the PSBT is built from encodedTx, and the previous transactions are passed
        // along.
        unsignedPsbt = psbtHex
          ? describeOwnKeys({ ...keys, psbtHex, addressToPath: btcExtraInfo.addressToPath })
          : await buildAirGapPsbt({ ...keys, encodedTx, previousTxs })
        return btc.generatePSBT(hexToBytes(unsignedPsbt))
      },
      // The answer has no number: what it signs shows which request it belongs to.
      signedResultBuilder: async ({ signatureUr }) => {
        // Only the parsing runs inside readAnswer, so an unreadable scan is reported as a wrong QR
        // code, while errors from finishPsbt keep their own type.
        const signedPsbt = readAnswer(() => formatPsbtHex(btc.parsePSBT(signatureUr)))
        return finishPsbt({ unsignedPsbt, signedPsbt, encodedTx, network, signOnly })
      },
    })
  }

  override async signMessage({ messages }: SignMessageParams): Promise<string[]> {
    const signatures: string[] = []
    // Each message needs its own round of showing and scanning, so they go one after another and
    // the signatures keep the order of the messages. A failure ends the loop, and the signatures
    // collected so far aren't returned.
    for (const unsignedMsg of messages) signatures.push(await this.signText(unsignedMsg))
    return signatures
  }

  /**
   * Does one round for one message: the text goes out as hex of its UTF-8 bytes, and the signature
   * is returned only after it has been verified.
   */
  private async signText({ type, message }: UnsignedMessage): Promise<string> {
    const { btc } = await this.backgroundApi.serviceQrWallet.getAirGapSdk()
    const { Message, Bip322Message } = EAirGapDataTypeBtc
    const { address } = await this.vault.getAccount()
    const signature = await this.baseSignByQrcode({
      signRequestUrBuilder: async ({ requestId, xfp, account: { path, addressDetail } }) =>
        btc.generateSignRequest({
          requestId,
          signData: bytesToHex(utf8ToBytes(message)),
          dataType: type === EMessageTypesBtc.BIP322 ? Bip322Message : Message,
          path: addressDetail.receiveAddressPath ?? `${path}/${buildUtxoAddressRelPath()}`,
          xfp,
          address,
          origin: UR_DEFAULT_ORIGIN,
        }),
      // The id that went out with the request is handed over with the answer, so that the two can
      // be matched. The PSBT exchange above has no such id.
      signedResultBuilder: async ({ signatureUr, requestId }) =>
        readAirGapSignature({ read: () => btc.parseSignature(signatureUr), requestId }),
    })
    // A well-formed signature may still come from another key or cover another text, so it is
    // checked against this message and the account's address.
    const { valid } = await this.vault.verifyMessage({ message, address, signature })
    if (valid) return signature
    throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
  }

  /**
   * Turns the account key that the device exported into the first address for one index, using
   * public derivation only, so no scan is needed here.
   */
  private async deriveAccount({
    params,
    wallet,
    index,
  }: {
    params: PrepareQrAccountsParams
    wallet: RefilledWallet
    index: number
  }): Promise<AddressInfo> {
    const { airGapAccount, childPathTemplate } = await this.findAirGapAccountInPrepareAccounts(params, {
      index,
      wallet,
    })
    if (!airGapAccount) throw new KelvraErrorAirGapAccountNotFound()
    const { extendedPublicKey, path } = airGapAccount
    if (!childPathTemplate) throw new KelvraLocalError('addressRelPath not found')
    // Relative to the account's key. The same string is the request to getAddressFromXpub and the
    // key under which its results are found.
    const relPath = buildPathFromTemplate({ template: childPathTemplate, index })
    const btcForkNetwork = getBtcForkNetwork(await this.getNetworkImpl())
    const addressEncoding: EAddressEncodings | undefined = params.deriveInfo.addressEncoding
    // The key is converted for this network and encoding first, and the same encoding is then used
    // for the address, so that the stored xpub and address agree.
    const xpub = convertBtcForkXpub({
      btcForkNetwork,
      xpub: checkIsDefined(extendedPublicKey, 'xpub not found'),
      addressEncoding,
    })
    const { addresses, publicKeys, xpubSegwit } = await this.coreApi.getAddressFromXpub({
      network: btcForkNetwork,
      xpub,
      relativePaths: [relPath],
      addressEncoding,
    })
    // The results are records keyed by relative path, and only the one asked for is taken out.
    const { [relPath]: address = '' } = addresses
    const { [relPath]: publicKey = '' } = publicKeys
    return { address, publicKey, path, relPath, xpub, xpubSegwit, addresses }
  }
}

/** What can't be read is some other QR code. */
function readAnswer<Answer>(read: () => Answer): Answer {
  // This covers synchronous reading only: if read returned a promise, its rejection would come
  // after the try block had ended and pass through unchanged.
  try {
    return read()
  } catch {
    throw new KelvraErrorAirGapInvalidQrCode()
  }
}
