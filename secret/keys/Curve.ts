export type CurveName = 'secp256k1' | 'nistp256' | 'ed25519'

/** What the derivation of keys needs to know of a curve. */
export type Curve = {
  /** Separates the trees that the curves grow from one seed. */
  seedKey: string
  /** Whether only hardened children exist. */
  isHardenedOnly: boolean
  isPrivateKey(key: Uint8Array): boolean
  publicFromPrivate(privateKey: Uint8Array): Uint8Array
  uncompressPublicKey(publicKey: Uint8Array): Uint8Array
  /** The 33 bytes that stand for a public key in fingerprints. */
  serializePublicKey(publicKey: Uint8Array): Uint8Array
  /** The child's key, or nothing where the sum is none. */
  addToPrivateKey(privateKey: Uint8Array, tweak: Uint8Array): Uint8Array | undefined
  addToPublicKey(publicKey: Uint8Array, tweak: Uint8Array): Uint8Array | undefined
}
