/*
 * Checks the Bitcoin family's key, address and PSBT helpers against fixed addresses and keys,
 * without a network or a vault. The address tables run through validation, script building and the
 * cash address conversion. The extended key tests take one account from private key to public key
 * to addresses, then reuse the same pair with changed version bytes, another chain or damaged
 * content. The last test covers the text forms in which a PSBT may arrive.
 */
import { Transaction } from '@scure/btc-signer'
import { describe, expect, it } from 'vitest'
import { extendedKeyText, writeKeyVersion } from '@shared/accounts/extendedKeyVersions'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { addressToScriptPk, validateBtcAddress } from './addresses'
import { getBtcForkNetwork } from './btcForkNetworks'
import { decodeAddress, encodeAddress } from './cashAddress'
import {
  convertBtcForkXpub,
  convertBtcXprvtToHex,
  getBtcXpubFromXprvt,
  getBtcXpubSupportedAddressEncodings,
} from './extendedKeys'
import { getAddressFromXpub } from './getAddressFromXpub'
import { formatPsbtHex } from './psbt'

const { P2PKH, P2SH_P2WPKH, P2WPKH, P2WSH, P2TR } = EAddressEncodings
const btc = getBtcForkNetwork('btc')

describe('addresses', () => {
  // Bech32 may be written wholly in capitals, and a cash address may leave out its prefix, so both
  // forms have to pass beside the usual ones.
  it.each([
    ['btc', '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabA', P2PKH],
    ['btc', '37VucYSaXLCAsxYyAPfbSi9eh4iEcbShgf', P2SH_P2WPKH],
    ['btc', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu', P2WPKH],
    ['btc', 'BC1QCR8TE4KR609GCAWUTMRZA0J4XV80JY8Z306FYU', P2WPKH],
    ['btc', 'bc1qrp33g0q5c5txsp9arysrx4k6zdkfs4nce4xj0gdcccefvpysxf3qccfmv3', P2WSH],
    ['btc', 'bc1p5cyxnuxmeuwuvkwfem96lqzszd02n6xdcjrs20cac6yqjjwudpxqkedrcr', P2TR],
    ['bch', 'bitcoincash:qqyx49mu0kkn9ftfj6hje6g2wfer34yfnq5tahq3q6', P2PKH],
    ['bch', 'qqyx49mu0kkn9ftfj6hje6g2wfer34yfnq5tahq3q6', P2PKH],
    ['bch', 'bitcoincash:ppm2qsznhks23z7629mms6s4cwef74vcwvn0h829pq', P2SH_P2WPKH],
    ['doge', 'DBus3bamQjgJULBJtYXpEzDWQRwF5iwxgC', P2PKH],
  ])('on %s, %s is %s', (impl, address, encoding) => {
    expect(validateBtcAddress({ network: getBtcForkNetwork(impl), address })).toMatchObject({
      isValid: true,
      encoding,
    })
  })

  // The first column only names the reason in the test's title; the check itself uses the chain
  // and the address.
  it.each([
    ['another network', 'btc', 'tb1q6rz28mcfaxtmd6v789l9rrlrusdprr9pqcpvkl'],
    ['another network', 'btc', 'DBus3bamQjgJULBJtYXpEzDWQRwF5iwxgC'],
    ['a changed letter', 'btc', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyv'],
    ['a changed letter', 'btc', '1LqBGSKuX5yYUonjxT5qGfpUsXKYYWeabB'],
    // The checksum of version 0 under version 1.
    [
      'the wrong checksum',
      'btc',
      'bc1pw508d6qejxtdg4y5r3zarvary0c5xw7kw508d6qejxtdg4y5r3zarvary0c5xw7k7grplx',
    ],
    ['a chain without segwit', 'doge', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'],
    ['a chain without segwit', 'bch', 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu'],
    ['a changed letter', 'bch', 'bitcoincash:qqyx49mu0kkn9ftfj6hje6g2wfer34yfnq5tahq3q7'],
    ['mixed capitals', 'bch', 'bitcoincash:Qqyx49mu0kkn9ftfj6hje6g2wfer34yfnq5tahq3q6'],
    ['nothing', 'btc', ''],
  ])('refuses %s: %s, %s', (_, impl, address) => {
    const network = getBtcForkNetwork(impl)
    // A refusal must return both texts empty, and `toEqual` also fails if an encoding is reported
    // with it.
    expect(validateBtcAddress({ network, address })).toEqual({
      isValid: false,
      normalizedAddress: '',
      displayAddress: '',
    })
    // Building a script has to refuse the same input by itself, so that a caller who skips
    // validation still can't pay to it.
    expect(() => addressToScriptPk({ network, address })).toThrow()
  })

  // Published pairs.
  it.each([
    ['1BpEi6DfDAUFd7GtittLSdBeYJvcoaVggu', 'bitcoincash:qpm2qsznhks23z7629mms6s4cwef74vcwvy22gdx6a'],
    ['1KXrWXciRDZUpQwQmuM1DbwsKDLYAYsVLR', 'bitcoincash:qr95sy3j9xwd2ap32xkykttr4cvcu7as4y0qverfuy'],
    ['3CWFddi6m4ndiGyKqzYvsFYagqDLPVMTzC', 'bitcoincash:ppm2qsznhks23z7629mms6s4cwef74vcwvn0h829pq'],
  ])('writes %s as %s and back', (legacy, cash) => {
    expect(encodeAddress(legacy)).toBe(cash)
    // Encoding an address that is already in cash form must leave it unchanged.
    expect(encodeAddress(cash)).toBe(cash)
    expect(decodeAddress(cash)).toBe(legacy)
    // One extra letter is enough to break the checksum.
    expect(() => decodeAddress(`${cash}q`)).toThrow('Invalid address')
  })
})

describe('extended keys', () => {
  // "abandon … about" at m/84'/0'/0', as BIP84 publishes it.
  const zprv =
    'zprvAdG4iTXWBoARxkkzNpNh8r6Qag3irQB8PzEMkAFeTRXxHpbF9z4QgEvBRmfvqWvGp42t42nvgGpNgYSJA9iefm1yYNZKEm7z6qUWCroSQnE'
  const zpub =
    'zpub6rFR7y4Q2AijBEqTUquhVz398htDFrtymD9xYYfG1m4wAcvPhXNfE3EfH1r1ADqtfSdVCToUG868RvUUkgDKf31mGDtKsAYz2oz2AGutZYs'

  it('open the published addresses', () => {
    expect(
      getBtcXpubFromXprvt({ network: btc, privateKeyRaw: convertBtcXprvtToHex({ xprvt: zprv }) }),
    ).toEqual({
      xpub: zpub,
    })
    // No encoding is passed: the version bytes of this key fit P2WPKH alone, so it is found from
    // the key.
    const { addresses } = getAddressFromXpub({
      network: btc,
      xpub: zpub,
      relativePaths: ['0/0', '0/1', '1/0'],
    })
    expect(addresses).toEqual({
      '0/0': 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
      '0/1': 'bc1qnjg0jd8228aq7egyzacy8cys3knf9xvrerkf9g',
      '1/0': 'bc1q8c6fshw2dlwun7ekn9qwf37cu2rn755upcp6el',
    })
    // A hardened step, marked by the apostrophe, needs the private key, so it can't be derived
    // from an extended public key.
    expect(() => getAddressFromXpub({ network: btc, xpub: zpub, relativePaths: ["0'/0"] })).toThrow(
      'no public derivation',
    )
  })

  it('tell which accounts they fit', () => {
    const encodingsOf = (xpub: string, impl = 'btc') =>
      getBtcXpubSupportedAddressEncodings({ xpub, network: getBtcForkNetwork(impl) }).supportEncodings
    // The leading space must be gone from the result, which the match on the start of the text
    // below confirms.
    const xpub = convertBtcForkXpub({ btcForkNetwork: btc, xpub: ` ${zpub}`, addressEncoding: P2PKH })
    expect(xpub).toMatch(/^xpub/)
    expect(encodingsOf(zpub)).toEqual([P2WPKH])
    // Both kinds share one version on btc, which is why the call without an encoding throws two
    // lines further on.
    expect(encodingsOf(xpub)).toEqual([P2PKH, P2TR])
    expect(encodingsOf(xpub, 'doge')).toEqual([])
    expect(() => getAddressFromXpub({ network: btc, xpub, relativePaths: ['0/0'] })).toThrow('length > 1')
    // A private key is told by the zero byte at position 45, where a compressed public key has 2
    // or 3.
    expect(() => encodingsOf(zprv)).toThrow('Not an extended public key')
  })

  it('refuse what is no key, or the key of another chain', () => {
    const read = (xprvt: string, impl = 'btc') =>
      getBtcXpubFromXprvt({
        network: getBtcForkNetwork(impl),
        privateKeyRaw: convertBtcXprvtToHex({ xprvt }),
      })
    expect(() => read(zprv, 'doge')).toThrow('Invalid X Private Key.')
    // Only the private versions are searched, so a public key finds no match.
    expect(() => read(zpub)).toThrow('Invalid X Private Key.')
    // Version, length and the zero byte at 45 still pass and the checksum is written anew, so the
    // refusal has to come from deriving the public key.
    const empty = extendedKeyText.encode(extendedKeyText.decode(zprv).fill(0, 45))
    expect(() => read(empty)).toThrow('Invalid X Private Key.')
    // Two bytes can't hold the four of a version, which has an error of its own.
    expect(() => getBtcXpubFromXprvt({ network: btc, privateKeyRaw: '04b2' })).toThrow('not found')
    expect(() => writeKeyVersion({ key: `${zpub}1`, version: 0 })).toThrow()
  })
})

it('reads PSBTs as hex and as base64', () => {
  const draft = new Transaction()
  draft.addInput({ txid: '01'.repeat(32), index: 0 })
  const hex = bytesHelpers.bytesToHex(draft.toPSBT())
  // Hex comes back exactly as given, capitals included; only base64 is rewritten, as lowercase
  // hex.
  expect(formatPsbtHex(hex.toUpperCase())).toBe(hex.toUpperCase())
  expect(formatPsbtHex(bytesHelpers.bytesToText(bytesHelpers.hexToBytes(hex), 'base64'))).toBe(hex)
  // Cutting two digits removes the first byte of the PSBT's magic, so the rest is valid hex but no
  // PSBT.
  for (const text of ['', '00', hex.slice(2), 'not a psbt']) {
    expect(() => formatPsbtHex(text)).toThrow('invalid psbt')
  }
})
