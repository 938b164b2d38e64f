/*
 * Derives Nexa keys and addresses and signs transactions with them in software. Accounts from a
 * phrase take their keys from the base class, while imported ones hold an extended key, from which
 * deriveAccountKey must first derive the key that signs. Signing reads the encoded transaction,
 * checks its senders, hashes it once and hands key and signatures to finishTx.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { decryptImportedCredential } from '@secret/index'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SingleKeyChainSoftware } from '../../base/core/SingleKeyChainSoftware'
import type {
  CoreApiAddress,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { writeKeyAddress } from '../addresses/nexaAddress'
import { readEncodedTx } from '../transactions/encodedTx'
import { finishTx, hashForSigning, toTransaction } from '../transactions/nexaTx'
import { deriveAccountKey, exportKeyText } from './extendedKey'
import { sign } from './schnorr'

const { hexToBytes } = bytesHelpers

/** Imported accounts have the extended key of an account, whose first address is theirs. */
export class CoreChainSoftware extends SingleKeyChainSoftware {
  protected override readonly curveName = 'secp256k1'
  protected override readonly writeAddress = writeKeyAddress
  protected override readonly writePrivateKey = hexHelpers.stripHexPrefix

  override async getExportedSecretKey(params: CoreApiGetExportedSecretKeyParams): Promise<string> {
    // The extended key is the one form that can be exported; other kinds are refused.
    if (params.keyType !== ECoreApiExportedSecretKeyType.xprvt) throw new NotImplemented()
    return exportKeyText(params)
  }

  protected override async getAccountKeys(
    params: Omit<CoreApiGetPrivateKeysParams, 'networkInfo'>,
  ): Promise<Record<string, string>> {
    const { credentials, password, account } = params
    if (!credentials.imported) return super.getAccountKeys(params)
    const { privateKey } = await decryptImportedCredential({ credential: credentials.imported, password })
    // What was decrypted is the extended key, not a key to sign with. Its first address's key is
    // filed under the account's path.
    return { [account.path]: deriveAccountKey(privateKey) }
  }

  override async getAddressFromPrivate(params: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    // The raw key given here is an extended one in hex too, so it goes through the same
    // derivation; the base class then sees a plain key.
    const privateKeyRaw = deriveAccountKey(params.privateKeyRaw)
    // The server goes by the address.
    return { ...(await super.getAddressFromPrivate({ ...params, privateKeyRaw })), xpub: '' }
  }

  override async signTransaction({ unsignedTx, ...signer }: CoreApiSignTransactionParams): Promise<SignedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { account } = signer
    // The sender of each input is checked before the key is asked for.
    for (const { address } of encodedTx.inputs) this.checkSender({ senders: [address], account })
    const key = hexToBytes(await this.getSigningKey(signer))
    const tx = toTransaction({ encodedTx, changeAddress: account.address })
    const signature = sign({ digest: hashForSigning(tx), key })
    // One digest covers the whole transaction and one key owns the inputs, so a single signature
    // serves them: three inputs get the same one three times.
    const signatures = tx.inputs.map(() => signature)
    return { ...finishTx({ tx, publicKey: secp256k1.getPublicKey(key), signatures }), encodedTx }
  }
}
