import * as Bip32PrivateKey from '@evolution-sdk/evolution/Bip32PrivateKey'
import * as Bip32PublicKey from '@evolution-sdk/evolution/Bip32PublicKey'
import * as KeyHash from '@evolution-sdk/evolution/KeyHash'
import { mnemonicToEntropy } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'

const phrase = `${'abandon '.repeat(11)}about`
const root = Bip32PrivateKey.fromBip39Entropy(mnemonicToEntropy(phrase, wordlist))

/** A key of the well-known phrase, by the chain's own library. */
export const readPeerKey = (relPath: string, account = 0) => {
  const node = Bip32PrivateKey.derivePath(root, `m/1852'/1815'/${account}'/${relPath}`)
  const key = Bip32PrivateKey.toPrivateKey(node)
  return { key, hash: KeyHash.fromPrivateKey(key) }
}

/** The public key of an account and its chain code, as devices tell them. */
export function readPeerXpub(account = 0): string {
  const node = Bip32PrivateKey.derivePath(root, `m/1852'/1815'/${account}'`)
  return Buffer.from(Bip32PublicKey.toBytes(Bip32PrivateKey.toPublicKey(node))).toString('hex')
}
