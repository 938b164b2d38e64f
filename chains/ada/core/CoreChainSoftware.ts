/*
 * Derives Cardano keys from a phrase or an imported key, and uses them to export keys, describe
 * accounts and sign. Signing and getPrivateKeys start from openAccount, which gives the account's
 * private node only once its xpub matches the stored one, and then walk down the relative paths
 * they need. The two methods that describe accounts have no stored account to compare with, so
 * they derive straight from the credential they are given. No node is kept between calls.
 */
import { buildPathFromTemplate, buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import type {
  CoreApiAddress,
  CoreApiGetAddressesFromHdParams,
  CoreApiGetAddressFromPrivateParams,
  CoreApiGetExportedSecretKeyParams,
  CoreApiGetPrivateKeysParams,
  CoreApiSignMessageParams,
  CoreApiSignTransactionParams,
} from '../../base/core/types'
import { getAddressBytes } from '../addresses/readAddress'
import { signAdaMessage } from '../messages/signAdaMessage'
import { readEncodedTx } from '../transactions/encodedTx'
import type { EncodedTxAda } from '../transactions/encodedTx'
import { hashBody, writeSignedTx } from '../transactions/writeTx'
import { createKeyReader, describeAccount } from './describeAccount'
import { findSigners } from './findSigners'
import { readCredential, writeKeyText } from './importedKey'
import { derivePrivateNode, followPath, getPublicNode } from './keyNodes'
import { COIN_PATH, deriveAccount, getPathIndex, openAccount, readAccountKey, readRoot } from './openAccount'
import { signBytes } from './signBytes'

const { bytesToHex } = bytesHelpers

/**
 * Takes bare digits and adds the hardening mark itself: "7" becomes m/1852'/1815'/7'.
 */
const writeAccountPath = (index: string) => `m/${COIN_PATH}/${index}'`

/** The keys of one account follow from its own, and its own from the phrase's. */
export class CoreChainSoftware extends CoreChainApiBase {
  override async getExportedSecretKey({
    keyType,
    ...signer
  }: CoreApiGetExportedSecretKeyParams): Promise<string> {
    // Refused before readAccountKey runs, so an unsupported type costs no decryption.
    if (keyType !== ECoreApiExportedSecretKeyType.xprvt) throw new NotImplemented()
    return writeKeyText(await readAccountKey(signer))
  }

  override async getPrivateKeys({
    relPaths = [buildUtxoAddressRelPath()],
    ...signer
  }: CoreApiGetPrivateKeysParams): Promise<Record<string, string>> {
    const node = await openAccount(signer)
    // The result is keyed by full path: for account 7, the relative path 0/5 is found under
    // m/1852'/1815'/7'/0/5.
    return Object.fromEntries(
      relPaths.map((relPath) => [
        `${signer.account.path}/${relPath}`,
        bytesToHex(followPath(node, relPath, derivePrivateNode).key),
      ]),
    )
  }

  override async getAddressFromPrivate({
    privateKeyRaw,
  }: CoreApiGetAddressFromPrivateParams): Promise<CoreApiAddress> {
    const key = readCredential(privateKeyRaw)
    // The index travels inside the credential, so the caller gives no path: it picks both the
    // account derived and the path reported.
    return { ...describeAccount(getPublicNode(deriveAccount(key))), path: writeAccountPath(key.index) }
  }

  override async getAddressesFromHd({
    template,
    indexes,
    hdCredential,
    password,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    // The phrase is read once and the levels shared by all accounts are derived once; each index
    // then costs a single hardened step.
    const coinNode = followPath(await readRoot({ hdCredential, password }), COIN_PATH, derivePrivateNode)
    const addresses = indexes.map((position) => {
      // The digits are taken from the built path, so the derivation and the path returned follow
      // the template.
      const index = getPathIndex(buildPathFromTemplate({ template, index: position }))
      const node = followPath(coinNode, `${index}'`, derivePrivateNode)
      return { ...describeAccount(getPublicNode(node)), path: writeAccountPath(index) }
    })
    return { addresses }
  }

  override async signTransaction({
    unsignedTx,
    ...signer
  }: CoreApiSignTransactionParams): Promise<SignedTx<EncodedTxAda>> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const node = await openAccount(signer)
    // Paths are picked with public keys alone, so private nodes are derived only for keys that
    // sign. The list has no duplicates, which gives one witness per path.
    const relPaths = findSigners({
      encodedTx,
      accountPath: signer.account.path,
      readKey: createKeyReader(getPublicNode(node)),
    })
    // This one hash is what each witness signs and, in hex, the transaction's id.
    const bytes = hashBody(encodedTx.tx)
    const witnesses = relPaths.map((relPath) =>
      signBytes({ node: followPath(node, relPath, derivePrivateNode), bytes }),
    )
    return {
      txid: bytesToHex(bytes),
      rawTx: writeSignedTx({ tx: encodedTx.tx, witnesses }),
      encodedTx,
    }
  }

  override async signMessage({ unsignedMsg, ...signer }: CoreApiSignMessageParams): Promise<string> {
    // The same relative path from which describeAccount builds the address it shows.
    const node = followPath(await openAccount(signer), buildUtxoAddressRelPath(), derivePrivateNode)
    const address = getAddressBytes(signer.account.address)
    return JSON.stringify(
      signAdaMessage({ unsignedMsg, address, sign: (bytes) => signBytes({ node, bytes }) }),
    )
  }
}
