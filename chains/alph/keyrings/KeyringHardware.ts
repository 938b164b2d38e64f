/*
 * Lists a device's accounts and signs with them, and checks what the device answers before passing
 * it on. `toAccount` ties address and public key together and notes where the key stands below the
 * account's path; `getSigner` later joins the two paths, so that the same key signs. A transaction
 * is held against the request before the device is asked, and its signature against the
 * transaction's id afterwards. A message is checked after signing, against the account's public
 * key.
 */
import { addressFromPublicKey, verifySignedMessage } from '@alephium/web3'
import type { MessageHasher } from '@alephium/web3'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { KelvraLocalError, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceParams } from '@shared/types/deviceParams'
import type { SignedTx } from '@shared/types/signedTx'
import { addToPaths } from '../../base/hardware/addToPaths'
import { KeyringHardwareBase } from '../../base/keyrings/KeyringHardwareBase'
import type {
  PreparedAccount,
  PrepareHardwareAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { checkBuiltTx } from '../transactions/checkBuiltTx'
import { readEncodedTx } from '../transactions/encodedTx'

const { hexToBytes, textToHex } = bytesHelpers
const messageHashers: readonly MessageHasher[] = ['alephium', 'sha256', 'blake2b']

export class KeyringHardware extends KeyringHardwareBase {
  override readonly hwSdkNetwork = 'alph'

  /** Sites want an address of the first group: the device looks for one below the account's path. */
  override prepareAccounts(params: PrepareHardwareAccountsParams): Promise<PreparedAccount[]> {
    return this.basePrepareAccountsByAddress({
      params,
      // `toAccount` refuses an address without its public key, so the key has to be asked for.
      getAddresses: (sdk) => addToPaths(sdk.alephiumGetAddress, { includePublicKey: true }),
      readAccount: toAccount,
    })
  }

  override async signTransaction({ unsignedTx, deviceParams }: SignTransactionParams): Promise<SignedTx> {
    // Bytes that are already built are used as they stand. Otherwise the vault gives the request
    // and the bytes together, so that the check below compares two things that belong to each
    // other.
    const { encodedTx, rawTxUnsigned: rawTx = '' } = unsignedTx.rawTxUnsigned
      ? unsignedTx
      : await this.vault.renewUnsignedTx(unsignedTx)
    const [{ ask, path, account }, { isTestnet }] = await Promise.all([
      this.getSigner(deviceParams),
      this.getNetwork(),
    ])
    const { address, pub } = account
    // This has to come before the device is asked: a mismatch throws, and nothing gets signed. The
    // id is worked out from the bytes themselves, not taken from what a node said.
    const { txId } = checkBuiltTx({
      encodedTx: readEncodedTx(encodedTx),
      unsignedTx: rawTx,
      address,
      isTestnet,
    })
    const { signature } = await ask((sdk) => sdk.alephiumSignTransaction, { path, rawTx })
    // The id is already the hash that gets signed. Hashing it once more would make a right
    // signature fail.
    const isOwn = secp256k1.verify(hexToBytes(signature), hexToBytes(txId), hexToBytes(pub), {
      prehash: false,
    })
    if (!isOwn) throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
    // The JSON text is the body that a node takes when the transaction is submitted.
    return { txid: txId, rawTx: JSON.stringify({ unsignedTx: rawTx, signature }), signature, encodedTx }
  }

  override async signMessage({ messages, deviceParams }: SignMessageParams): Promise<string[]> {
    const { ask, path, account } = await this.getSigner(deviceParams)
    return this.signInTurn(messages, async ({ message, type }) => {
      // The lookup also narrows a free text to a hasher that the library knows; another type
      // throws before the device is asked.
      const messageType = messageHashers.find((known) => known === type)
      if (!messageType) throw new KelvraLocalError(`Sign message method=${type} not found`)
      const question = { path, messageHex: textToHex(message), messageType }
      const { signature = '' } = await ask((sdk) => sdk.alephiumSignMessage, question)
      if (verifySignedMessage(message, messageType, account.pub, signature)) return signature
      throw new SignedOtherwiseError(`The signature isn’t that of ${account.address}`)
    })
  }

  private async getSigner(deviceParams: DeviceParams | undefined) {
    const signer = await this.getDeviceSigner(deviceParams)
    const { path, relPath } = signer.account
    // With `m/44'/1234'/0'` and `0/3` the device signs at `m/44'/1234'/0'/0/3`. Without a
    // `relPath`, the account's own path signs.
    return { ...signer, path: relPath ? `${path}/${relPath}` : path }
  }
}

/** The key of the address may stand below the path: it signs there. */
function toAccount({
  path,
  address,
  publicKey = '',
  derivedPath = path,
}: {
  path: string
  address: string
  publicKey?: string
  derivedPath?: unknown
}) {
  // The address is worked out again from the key, so a pair that doesn't belong together never
  // becomes an account.
  if (!publicKey || addressFromPublicKey(publicKey) !== address) {
    throw new KelvraLocalError('The device gave an address of another key')
  }
  // A device that tells no derived path ends here as well, since the default is the path itself.
  if (derivedPath === path) return { address, publicKey }
  if (typeof derivedPath === 'string' && derivedPath.startsWith(`${path}/`)) {
    // One more than the path's length skips the slash, which leaves `0/3` and not `/0/3`.
    return { address, publicKey, relPath: derivedPath.slice(path.length + 1) }
  }
  throw new KelvraLocalError('The device gave an address of another account')
}
