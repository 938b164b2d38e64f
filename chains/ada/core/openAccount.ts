/*
 * Turns a signer's stored credential into private nodes. readAccountKey gives a root and an
 * account index from either an imported key or a phrase, deriveAccount walks from that root to the
 * account, and openAccount compares the result with the account's xpub before handing it out. Code
 * that signs for a stored account has to come through openAccount, since the steps before it
 * compare nothing.
 */
import { decryptImportedCredential } from '@secret/index'
import { mnemonicFromEntropy, mnemonicToIcarusKey } from '@secret/phrasesAndKeys'
import { KelvraLocalError } from '@shared/errors'
import type { CoreApiAccount, CoreApiCredentials } from '../../base/core/types'
import { readCredential } from './importedKey'
import type { ImportedKey } from './importedKey'
import { derivePrivateNode, followPath, getPublicNode } from './keyNodes'
import type { PrivateNode } from './keyNodes'
import { writeXpub } from './describeAccount'

/** Of all Cardano accounts. */
export const COIN_PATH = "1852'/1815'"

type Signer = { credentials: CoreApiCredentials; password: string; account: CoreApiAccount }

export const deriveAccount = ({ root, index }: ImportedKey): PrivateNode =>
  followPath(root, `${COIN_PATH}/${index}'`, derivePrivateNode)

/** m/1852'/1815'/7' is that of account 7. */
export const getPathIndex = (path: string): string => path.split('/')[3]?.slice(0, -1) ?? ''

/** Of a phrase. A device may have a passphrase with it. */
export async function openRoot(mnemonic: string, passphrase?: string): Promise<PrivateNode> {
  // The result holds the 64 bytes of the key first and the chain code after them.
  const key = await mnemonicToIcarusKey(mnemonic, passphrase)
  return { key: key.subarray(0, 64), chainCode: key.subarray(64) }
}

export const readRoot = async ({ hdCredential, password }: { hdCredential: string; password: string }) =>
  openRoot(await mnemonicFromEntropy(hdCredential, password))

/** The key that an account is exported by. */
export async function readAccountKey({
  credentials: { hd, imported },
  password,
  account,
}: Signer): Promise<ImportedKey> {
  // An imported credential wins when both are present, and brings its own index; with a phrase,
  // the index comes from the account's path.
  if (imported) {
    const { privateKey } = await decryptImportedCredential({ credential: imported, password })
    return readCredential(privateKey)
  }
  if (!hd) throw new KelvraLocalError('The account has no credential to sign with')
  return { root: await readRoot({ hdCredential: hd, password }), index: getPathIndex(account.path) }
}

/** Refuses a credential that isn't the account's. */
export async function openAccount(signer: Signer): Promise<PrivateNode> {
  const node = deriveAccount(await readAccountKey(signer))
  // The xpub holds both point and chain code, so a different phrase or index shows here, before a
  // signature is made.
  if (writeXpub(getPublicNode(node)) !== signer.account.xpub) {
    throw new KelvraLocalError(`The key found for ${signer.account.address} belongs to another address`)
  }
  return node
}
