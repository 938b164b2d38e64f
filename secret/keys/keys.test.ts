/*
 * Checks key derivation against published vectors and against other implementations of the same
 * standards. Most cases go in through the batch functions with an encrypted seed, so that
 * decrypting the credential, walking the path and encrypting the result are tested together. The
 * remaining cases cover public child derivation, the refusal of malformed paths, and the secp256k1
 * arithmetic behind Taproot tweaks.
 */
import { HDKey } from '@scure/bip32'
import { computeAddress } from 'ethers'
import { describe, expect, it } from 'vitest'
import { IncorrectPassword } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { encryptRevealableSeed } from '../credentials/hdCredential'
import { decryptAsync } from '../encryption/encryption'
import { revealableSeedFromMnemonic } from '../phrases/phraseCredentials'
import { batchGetKeys } from './batchGetKeys'
import { batchGetPublicKeys } from './batchGetKeys'
import type { CurveName } from './curves'
import { generateMasterKeyFromSeed } from './generateMasterKeyFromSeed'
import { generateRootFingerprintHexAsync } from './generateRootFingerprintHexAsync'
import { CKDPub, uncompressPublicKey } from './publicKeys'
import { ecc, secp256k1 } from './secp256k1'
import { tapTweakHash, tweakPublicKey } from './taproot'

const { bytesToHex, hexToBytes } = bytesHelpers
const password = 'correct horse'
/**
 * The sixteen bytes 00 to 0f, the seed of the first test vector in both BIP32 and SLIP-0010.
 */
const firstSeed = '000102030405060708090a0b0c0d0e0f'
/**
 * The entropy is only a filler, because derivation reads nothing but the seed.
 */
const storeSeed = (seed: string) =>
  encryptRevealableSeed({ rs: { entropyWithLangPrefixed: '00', seed }, password })

/**
 * Derives one path twice, as a private and as a public node, and takes fields from both. The chain
 * code and private key come from the first, the fingerprint and public key from the second, so a
 * vector matches only if both ways work.
 */
async function deriveOne({ curveName, seed, path }: { curveName: CurveName; seed: string; path: string }) {
  // The first group is greedy and splits at the last slash: "m/0'/1/2'" gives the prefix "m/0'/1"
  // and the relative path "2'".
  const [, prefix = '', relPath = ''] = /^(.*)\/([^/]+)$/.exec(path) ?? []
  const params = { curveName, hdCredential: await storeSeed(seed), password, prefix, relPaths: [relPath] }
  const [privateNode] = await batchGetKeys({ ...params, type: 'private' })
  const [publicNode] = await batchGetPublicKeys(params)
  if (!privateNode || !publicNode) throw new Error('No node')
  return {
    fingerprint: bytesToHex(publicNode.parentFingerPrint),
    chainCode: bytesToHex(privateNode.extendedKey.chainCode),
    privateKey: bytesToHex(await decryptAsync({ password, data: privateNode.extendedKey.key })),
    publicKey: bytesToHex(publicNode.extendedKey.key),
  }
}

describe('SLIP-0010', () => {
  it.each([
    {
      curveName: 'nistp256',
      path: "m/0'",
      fingerprint: 'be6105b5',
      chainCode: '3460cea53e6a6bb5fb391eeef3237ffd8724bf0a40e94943c98b83825342ee11',
      privateKey: '6939694369114c67917a182c59ddb8cafc3004e63ca5d3b84403ba8613debc0c',
      publicKey: '0384610f5ecffe8fda089363a41f56a5c7ffc1d81b59a612d0d649b2d22355590c',
    },
    {
      curveName: 'nistp256',
      path: "m/0'/1/2'/2/1000000000",
      chainCode: 'b9b7b82d326bb9cb5b5b121066feea4eb93d5241103c9e7a18aad40f1dde8059',
      privateKey: '21c4f269ef0a5fd1badf47eeacebeeaa3de22eb8e5b0adcd0f27dd99d34d0119',
      publicKey: '02216cd26d31147f72427a453c443ed2cde8a1e53c9cc44e5ddf739725413fe3f4',
    },
    {
      // The first sum is no key here.
      curveName: 'nistp256',
      path: "m/28578'/33941",
      fingerprint: '3e2b7bc6',
      chainCode: '9e87fe95031f14736774cd82f25fd885065cb7c358c1edf813c72af535e83071',
      privateKey: '092154eed4af83e078ff9b84322015aefe5769e31270f62c3f66c33888335f3a',
      publicKey: '0235bfee614c0d5b2cae260000bb1d0d84b270099ad790022c1ae0b2e782efe120',
    },
    {
      curveName: 'ed25519',
      path: "m/0'",
      fingerprint: 'ddebc675',
      chainCode: '8b59aa11380b624e81507a27fedda59fea6d0b779a778918a2fd3590e16e9c69',
      privateKey: '68e0fe46dfb67e368c75379acec591dad19df3cde26e63b93a8e704f1dade7a3',
      publicKey: '8c8a13df77a28f3445213a0f432fde644acaa215fc72dcdf300d5efaa85d350c',
    },
    {
      curveName: 'ed25519',
      path: "m/0'/1'/2'/2'/1000000000'",
      fingerprint: 'd6322ccd',
      chainCode: '68789923a0cac2cd5a29172a475fe9e0fb14cd6adb5ad98a3fa70333e7afa230',
      privateKey: '8f94d394a8e8fd6b1bc2f3f49f5c47e385281d5c17e65324b0f62483e37e8793',
      publicKey: '3c24da049451555d51a7014a37337aa4e12d41e485abccfa46b47dfb2af54b7a',
    },
  ] as const)('gives the published keys of $curveName at $path', async ({ curveName, path, ...node }) => {
    // toMatchObject compares only the fields a vector lists, so one without a fingerprint leaves
    // that field unchecked.
    expect(await deriveOne({ curveName, path, seed: firstSeed })).toMatchObject(node)
  })

  it('tries again when the seed yields no master key', async () => {
    // On nistp256 the first digest of this seed is not a valid private key, so the loop in the
    // master key derivation has to run again.
    const hdCredential = await storeSeed('a7305bc8df8d0951f0cb224c0e95d7707cbdf2c6ce7e8d481fec69c7ff5e9446')
    const { key, chainCode } = await generateMasterKeyFromSeed({
      curveName: 'nistp256',
      hdCredential,
      password,
    })
    expect(bytesToHex(chainCode)).toBe('7762f9729fed06121fd13f326884c82f59aa95c57ac492ce8c9654e60efd130c')
    // The chain code comes back in plain form but the key is encrypted, hence the extra step
    // before comparing.
    expect(bytesToHex(await decryptAsync({ password, data: key }))).toBe(
      '3b8c18469a4634517d6d0b65448f8e6c62091b45540a1743c5846be55d47d88f',
    )
  })
})

describe('BIP32', () => {
  // The extended public keys as published, read by another implementation.
  it.each([
    [
      firstSeed,
      "m/0'",
      'xpub68Gmy5EdvgibQVfPdqkBBCHxA5htiqg55crXYuXoQRKfDBFA1WEjWgP6LHhwBZeNK1VTsfTFUHCdrfp1bgwQ9xv5ski8PX9rL2dZXvgGDnw',
    ],
    [
      firstSeed,
      "m/0'/1/2'/2/1000000000",
      'xpub6H1LXWLaKsWFhvm6RVpEL9P4KfRZSW7abD2ttkWP3SSQvnyA8FSVqNTEcYFgJS2UaFcxupHiYkro49S8yGasTvXEYBVPamhGW6cFJodrTHy',
    ],
    [
      // Its private key begins with a zero.
      '4b381541583be4423346c643850da4b320e46a87ae3d2a4e6da11eba819cd4acba45d239319ac14f863b8d5ab5a0d0c64d2e8a1e7d1457df2e5a3c51c73235be',
      "m/0'",
      'xpub68NZiKmJWnxxS6aaHmn81bvJeTESw724CRDs6HbuccFQN9Ku14VQrADWgqbhhTHBaohPX4CjNLf9fq9MYo6oDaPPLPxSb7gwQN3ih19Zm4Y',
    ],
  ])('gives the published keys of seed %s at %s', async (seed, path, xpub) => {
    // An extended public key carries the parent's fingerprint, the chain code and the public key,
    // but no private key, so that one is not compared here.
    const published = HDKey.fromExtendedKey(xpub)
    // The library gives the fingerprint as a number, which loses leading zeros: 0x00abcdef prints
    // as "abcdef" and is padded back to "00abcdef".
    expect(await deriveOne({ curveName: 'secp256k1', seed, path })).toMatchObject({
      fingerprint: published.parentFingerprint.toString(16).padStart(8, '0'),
      chainCode: bytesToHex(published.chainCode ?? ''),
      publicKey: bytesToHex(published.publicKey ?? ''),
    })
  })

  it('derives public children without a private key', async () => {
    const root = HDKey.fromMasterSeed(hexToBytes(firstSeed))
    const parent = { key: root.publicKey ?? new Uint8Array(), chainCode: root.chainCode ?? new Uint8Array() }
    // Index 7 is an ordinary child, so the library's derivation from the private root and ours
    // from the public half alone must meet in the same key and chain code.
    const child = root.deriveChild(7)
    expect(await CKDPub('secp256k1', parent, 7)).toEqual({ key: child.publicKey, chainCode: child.chainCode })
    // 2 ** 31 is the first hardened index, which needs the parent's private key.
    await expect(CKDPub('secp256k1', parent, 2 ** 31)).rejects.toThrow('no public derivation')
  })
})

describe('HD wallets', () => {
  it.each([
    [
      'test test test test test test test test test test test junk',
      '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
    ],
    [
      'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about',
      '0x9858EfFD232B4033E47d90003D41EC34EcaEda94',
    ],
  ])('"%s" owns %s', async (mnemonic, address) => {
    const hdCredential = await revealableSeedFromMnemonic(mnemonic, password)
    const params = { curveName: 'secp256k1', hdCredential, password } as const
    // Asked for in descending order, so that a result sorted by path would fail the next check.
    const nodes = await batchGetPublicKeys({ ...params, prefix: "m/44'/60'/0'", relPaths: ['0/1', '0/0'] })
    expect(nodes.map(({ path }) => path)).toEqual(["m/44'/60'/0'/0/1", "m/44'/60'/0'/0/0"])
    // The second node is "0/0", the wallet's first address. ethers accepts the compressed public
    // key and returns the address with its checksum capitals, so the comparison is exact.
    expect(computeAddress(`0x${bytesToHex(nodes[1]?.extendedKey.key ?? '')}`)).toBe(address)
    if (mnemonic.startsWith('abandon')) {
      // The fingerprint depends on the master key alone, so the same params work without a prefix
      // or paths.
      expect(await generateRootFingerprintHexAsync(params)).toBe('73c5da0a')
    }
  })

  it('refuses a wrong password, and paths that would lead to some other key', async () => {
    const params = { curveName: 'secp256k1', hdCredential: await storeSeed(firstSeed), password } as const
    // Starts from a valid request for "m/0" and replaces only what a case is about.
    const get = (changes: { password?: string; prefix?: string; relPaths?: string[] }) =>
      batchGetPublicKeys({ ...params, prefix: 'm', relPaths: ['0'], ...changes })
    await expect(get({ password: 'wrong' })).rejects.toThrow(IncorrectPassword)
    // Number alone would accept several of these: '1e3' as 1000, '0x1' as 1, and ' 1' as 1.
    // 2147483648 is 2 ** 31, the first index too large for a segment with or without the
    // apostrophe.
    for (const segment of ['', '0h', '-1', '1.5', '1e3', '0x1', ' 1', '2147483648', "2147483648'", "0''"]) {
      await expect(get({ relPaths: [segment] })).rejects.toThrow('Invalid path segment')
    }
    // The path becomes "/0", whose parent is the empty string: it is not "m" and has no slash left
    // to split at.
    await expect(get({ prefix: '' })).rejects.toThrow('begins with "m"')
    // 2147483647 is the highest number a segment may hold. Hardened, it becomes 2 ** 32 - 1, which
    // still fits the four index bytes.
    expect(await get({ relPaths: ["2147483647'", '2147483647'] })).toHaveLength(2)
  })
})

describe('secp256k1 sums', () => {
  // One vector has no script tree and one has a root, so the tweak is hashed both over the key
  // alone and over key and root.
  it.each([
    {
      key: 'd6889cb081036e0faefa3a35157ad71086b123b2b144b649798b494c300a961d',
      root: undefined,
      tweak: 'b86e7be8f39bab32a6f2c0443abbc210f0edac0e2c53d501b36b64437d9c6c70',
      x: '53a1f6e454df1aa2776a2814a721372d6258050de330b3c6d10ee8f4e0dda343',
    },
    {
      key: '187791b6f712a8ea41c8ecdd0ee77fab3e85263b37e1ec18a3651926b3a6cf27',
      root: '5b75adecf53548f3ec6ad7d78383bf84cc57b55a3127c72b9a2481752dd88b21',
      tweak: 'cbd8679ba636c1110ea247542cfbd964131a6be84f873f7f3b62a777528ed001',
      x: '147c9c57132f6e7ecddba9800bb0c4449251c92a1e60371ee77557b6620f3ea3',
    },
  ])('tweaks $key as BIP341 publishes', ({ key, root, tweak, x }) => {
    const params = [hexToBytes(key), root === undefined ? undefined : hexToBytes(root)] as const
    expect(bytesToHex(tapTweakHash(...params))).toBe(tweak)
    expect(bytesToHex(tweakPublicKey(...params)?.x ?? '')).toBe(x)
    // Input of the wrong length gives null rather than an error: first a 33-byte key with its
    // prefix still on, then a root one byte short.
    expect(tweakPublicKey(Uint8Array.of(2, ...params[0]))).toBeNull()
    expect(tweakPublicKey(params[0], new Uint8Array(31))).toBeNull()
  })

  it('adds to a private key what it adds to the public one', () => {
    const privateKey = hexToBytes('11'.repeat(32))
    const tweak = hexToBytes('22'.repeat(32))
    const publicKey = secp256k1.publicFromPrivate(privateKey)
    // An x-only key stands for the point with the even y. Prefix 3 marks an odd y, and then the
    // private key must be negated to belong to the point that the x-only addition starts from.
    const even = publicKey[0] === 3 ? ecc.privateNegate(privateKey) : privateKey
    const sum = ecc.privateAdd(even, tweak)
    const tweaked = ecc.xOnlyPointAddTweak(publicKey.slice(1), tweak)
    // Parity 0 or 1 added to 2 restores the compressed prefix, 2 for an even y and 3 for an odd
    // one.
    expect(sum && secp256k1.publicFromPrivate(sum)).toEqual(
      tweaked && Uint8Array.of(2 + tweaked.parity, ...tweaked.xOnlyPubkey),
    )
    // A key and its negation add up to zero modulo the group order, which is not a private key.
    expect(ecc.privateAdd(privateKey, ecc.privateNegate(privateKey))).toBeNull()
    // One prefix byte and two coordinates of 32 bytes each.
    expect(uncompressPublicKey('secp256k1', publicKey)).toHaveLength(65)
  })
})
