/*
 * Derives addresses, exports extended keys and signs transactions and messages for Bitcoin-like
 * networks. The class holds no state of its own: a chain code is first turned into a network,
 * whose parameters then steer encoding, derivation and signing. Signing goes through findSigners,
 * which takes the addresses involved and gives back a lookup from address to signer. A transaction
 * arrives either as a ready PSBT with a list of inputs to sign, or as plain inputs and outputs
 * that buildTransaction checks and assembles first.
 */
import { batchGetPublicKeys } from '@secret/phrasesAndKeys'
import { buildPathFromTemplate, buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraInternalError, NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { wait } from '@shared/helpers/timingHelpers'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import { getUtxoAccountPrefixPath } from '../../base/core/bip44Paths'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import type {
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetAddressFromPublicParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { signBtcMessage } from '../messages/signBtcMessage'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import {
  buildBtcXpubSegwit,
  encodeExtendedKey,
  getBtcForkVersionBytesByAddressEncoding,
  getBtcXpubFromXprvt,
  convertBtcXprvtToHex,
} from '../sdk/extendedKeys'
import { getAddressFromXpub } from '../sdk/getAddressFromXpub'
import type { AddressesFromXpub } from '../sdk/getAddressFromXpub'
import { pubkeyToPayment } from '../sdk/payments'
import { parsePsbt } from '../sdk/psbt'
import { buildTransaction } from './buildTransaction'
import { exportAccountXprvt } from './exportAccountXprvt'
import { findSigners } from './findSigners'
import { getBtcPrivateKeys } from './getBtcPrivateKeys'
import { signForkInput, signInput } from './signInput'
import type { BtcCoreChainApi } from './types'

const { bytesToHex } = bytesHelpers

/** Serves the whole Bitcoin family: the network's parameters tell its chains apart. */
export class CoreChainSoftware extends CoreChainApiBase implements BtcCoreChainApi {
  /** Who exports an imported key doesn't name the network, but the account does. */
  override async getExportedSecretKey({
    networkInfo: { networkChainCode },
    keyType,
    ...params
  }: CoreApiGetExportedSecretKeyParams): Promise<string> {
    const { xprvt, xpub } = ECoreApiExportedSecretKeyType
    // Refuses other key types before any credential is decrypted.
    if (keyType !== xprvt && keyType !== xpub) throw new NotImplemented()
    const network = getBtcForkNetwork(networkChainCode ?? params.account.impl)
    const key = await exportAccountXprvt({ ...params, btcForkNetwork: network })
    if (keyType === xprvt) return key
    // The public key is computed from the private one, so exporting an xpub needs the password and
    // credentials just as an xprvt does.
    return getBtcXpubFromXprvt({ network, privateKeyRaw: convertBtcXprvtToHex({ xprvt: key }) }).xpub
  }

  override async getPrivateKeys(params: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    return getBtcPrivateKeys(params)
  }

  /** With `signOnly`, others may still have to sign: the answer is then the PSBT with this account's signatures. */
  override async signTransaction({
    networkInfo: { networkChainCode },
    unsignedTx: { encodedTx },
    signOnly,
    ...params
  }: CoreApiSignTransactionParams<BtcEncodedTx>): Promise<SignedTx<BtcEncodedTx>> {
    const network = getBtcForkNetwork(networkChainCode)
    const { psbtHex, inputsToSign, inputs } = encodedTx
    // Both fields are needed for this path. An empty inputsToSign still counts as given and signs
    // nothing, while a PSBT without the list is ignored and the transaction is built from inputs
    // and outputs.
    if (psbtHex && inputsToSign) {
      const getSigner = await findSigners({
        ...params,
        network,
        addresses: inputsToSign.map(({ address }) => address),
      })
      const transaction = parsePsbt(psbtHex)
      // The index is the position within the PSBT, not within this list: entries with indexes 0
      // and 2 leave input 1 untouched.
      for (const { index, address, sighashTypes } of inputsToSign) {
        signInput({ transaction, index, signer: getSigner(address), sighashTypes })
      }
      // A function, because the moment of the call matters: before finalize it serializes the bare
      // signatures, after it the finished inputs.
      const signedPsbt = () => bytesToHex(transaction.toPSBT())
      // The id and raw transaction stay empty, since the library gives an id only once every input
      // is final.
      if (signOnly) return { txid: '', rawTx: '', encodedTx, psbtHex: signedPsbt() }
      // Throws if an input still lacks a signature, so a PSBT that waits for other parties has to
      // come with signOnly.
      transaction.finalize()
      return { txid: transaction.id, rawTx: transaction.hex, encodedTx, psbtHex: signedPsbt() }
    }

    const previousTxs = params.btcExtraInfo?.nonWitnessPrevTxs
    // Runs before the signers are fetched, so a payment whose numbers disagree fails without
    // touching keys. With inputs of 70000 and outputs of 69000, the fee must read 1000.
    const transaction = await buildTransaction({ network, encodedTx, previousTxs })
    const getSigner = await findSigners({
      ...params,
      network,
      addresses: inputs.map(({ address }) => address),
    })
    const { forkId } = network
    // Positions match because buildTransaction adds the inputs in this same order. Sorting either
    // side alone would sign coins with the wrong keys.
    for (const [index, { address }] of inputs.entries()) {
      const signer = getSigner(address)
      if (forkId) signForkInput({ transaction, index, signer, forkId })
      else signInput({ transaction, index, signer })
      // Hundreds of coins take seconds, in which the screens would stand still.
      if (index % 16 === 15) await wait(0)
    }
    // Fork inputs skip this step, yet the id is read right below, so signForkInput must already
    // leave each input final.
    if (!forkId) transaction.finalize()
    return { txid: transaction.id, rawTx: transaction.hex, encodedTx }
  }

  /** As hex. */
  override async signMessage({
    networkInfo: { networkChainCode },
    unsignedMsg,
    ...params
  }: CoreApiSignMessageParams): Promise<string> {
    const network = getBtcForkNetwork(networkChainCode)
    const { address } = params.account
    const getSigner = await findSigners({ ...params, network, addresses: [address] })
    // The network, address and signer come after the spread, so fields of the same name in the
    // message can't replace them.
    return bytesToHex(signBtcMessage({ ...unsignedMsg, network, address, signer: getSigner(address) }))
  }

  override async getAddressFromPrivate({
    networkInfo: { networkChainCode },
    privateKeyRaw,
    addressEncoding,
  }: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const network = getBtcForkNetwork(networkChainCode)
    // The raw key is the hex of a whole extended key at account level, not of a single address
    // key. The address is derived one relative path below it.
    const { xpub } = getBtcXpubFromXprvt({ network, privateKeyRaw })
    const relPath = buildUtxoAddressRelPath()
    const { addresses, publicKeys, xpubSegwit } = getAddressFromXpub({
      network,
      xpub,
      relativePaths: [relPath],
      addressEncoding,
    })
    // Both maps are keyed by relative path. A missing entry becomes an empty string, not an error.
    const { [relPath]: address = '' } = addresses
    const { [relPath]: publicKey = '' } = publicKeys
    return { address, publicKey, xpub, xpubSegwit, addresses, relPath, path: '' }
  }

  override async getAddressFromPublic({
    networkInfo: { networkChainCode },
    publicKey,
    addressEncoding,
  }: CoreApiGetAddressFromPublicParams): Promise<CoreApiAddress> {
    const network = getBtcForkNetwork(networkChainCode)
    const pubkey = bytesHelpers.hexToBytes(publicKey)
    // The key given is the address's own, so nothing is derived and the answer has no xpub.
    return { address: pubkeyToPayment({ pubkey, encoding: addressEncoding, network }).address, publicKey }
  }

  override async getAddressesFromHd({
    networkInfo: { networkChainCode },
    template,
    indexes,
    hdCredential,
    password,
    addressEncoding,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    const network = getBtcForkNetwork(networkChainCode)
    const versions = getBtcForkVersionBytesByAddressEncoding({ addressEncoding, btcForkNetwork: network })
    const relPath = buildUtxoAddressRelPath()
    const paths = indexes.map((index) =>
      getUtxoAccountPrefixPath({ fullPath: buildPathFromTemplate({ template, index }) }),
    )
    // Splitting "m/84'/0'/0'" gives "m", "84'" and so on, so the second part is the purpose.
    const [, purpose = ''] = template.split('/')
    // The first node is there for its parent, the root, whose fingerprint stands in taproot descriptors.
    const [top, ...nodes] = await batchGetPublicKeys({
      curveName: 'secp256k1',
      hdCredential,
      password,
      prefix: 'm',
      relPaths: [purpose, ...paths.flatMap((path) => [path.slice(2), `${path.slice(2)}/${relPath}`])],
    })
    // A node carries its parent's fingerprint, and the purpose node's parent is the root.
    const fingerprint = bytesToHex(top?.parentFingerPrint ?? '')
    // After the first node, the keys come in pairs in the order requested: account, then address.
    // The account at position 1 therefore owns nodes 2 and 3. Changing the order of relPaths
    // breaks this.
    const addresses = paths.map((path, at) => {
      const [accountNode, addressNode] = nodes.slice(2 * at)
      // One missing key fails the whole batch, so no caller gets a shorter list than its indexes.
      if (!accountNode || !addressNode) throw new KelvraInternalError('Unable to get address')
      const { parentFingerPrint, extendedKey: node } = accountNode
      // The xpub is encoded from the account node, while the address below uses the deeper node.
      const xpub = encodeExtendedKey({ version: versions.public, path, parentFingerPrint, node })
      const pubkey = addressNode.extendedKey.key
      const { address } = pubkeyToPayment({ pubkey, encoding: addressEncoding, network })
      return {
        address,
        publicKey: bytesToHex(pubkey),
        path,
        relPath,
        xpub,
        xpubSegwit: buildBtcXpubSegwit({ xpub, addressEncoding, origin: { fingerprint, path } }),
        addresses: { [relPath]: address },
      }
    })
    return { addresses }
  }

  async getAddressFromXpub(params: {
    network: BtcForkNetwork
    xpub: string
    relativePaths: string[]
    addressEncoding?: EAddressEncodings
  }): Promise<AddressesFromXpub> {
    // Calls the imported function, not this method, as a method's name isn't in scope inside its
    // own body.
    return getAddressFromXpub(params)
  }

  async getCoinName({ network }: { network: BtcForkNetwork }): Promise<string> {
    return network.coinName
  }
}
