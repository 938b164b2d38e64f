/*
 * Holds air-gap records to fixed CBOR hex, so that a changed tag, field number or field order
 * shows up as a different string. Keys, requests and PSBTs are also read back, and records that
 * must be refused are told by the message they throw.
 */
import { expect, it } from 'vitest'
import { readCbor, writeCbor } from '../cbor/cbor'
import { bytesHelpers } from '../helpers/bytesHelpers'
import { cryptoPsbt, deviceKeys, ethSignature, ethSignRequest } from './airGapRecords'
import { readHdKey, writeHdKey } from './hdKey'

const { bytesToHex, hexToBytes } = bytesHelpers

it('writes keys as they are published', () => {
  const published =
    'a5035821026fe2355745bb2db3630bbc80ef5d58951c963c841f54170ba6e5c12be7fc12a6045820ced155c72456255881793514edc5bd9447e7f74abb88c6d6b6480fd016ee8c8505d90131a1020106d90130a1018a182cf501f501f500f401f4081ae9181cf3'
  // The published bytes are the bare map. Tag 303, d9012f in hex, goes in front because readHdKey
  // opens nothing else.
  const tagged = `d9012f${published}`
  const key = readHdKey(readCbor(hexToBytes(tagged)))
  expect(key).toMatchObject({ path: "m/44'/1'/1'/0/1", isTestnet: true, parentFingerprint: 'e9181cf3' })
  expect(bytesToHex(writeCbor(writeHdKey(key)))).toBe(tagged)
  // The same with the mark of a private key.
  const secret = tagged.replace('d9012fa503', 'd9012fa602f503')
  // a6 announces six fields in place of five, and 02f5 sets field 2 to true, which is checked
  // before the key is read.
  expect(() => readHdKey(readCbor(hexToBytes(secret)))).toThrow('private')
})

it('writes requests and signatures of Ethereum as they are published', () => {
  const requestId = '9b1deb4d-3b7d-4bad-9bdd-2b0d7b3dcb6d'
  const request = {
    requestId,
    signData: 'f849',
    dataType: 1,
    chainId: 1,
    path: "m/44'/1'/1'/0/1",
    xfp: '12345678',
    address: `0x${'ab'.repeat(20)}`,
    origin: 'Site',
  }
  const ur = ethSignRequest.write(request)
  // d825 is tag 37 and 50 announces 16 bytes, so the dashes are not sent; reading puts them back.
  const id = `d82550${requestId.replaceAll('-', '')}`
  const path = 'd90130a2018a182cf501f501f500f401f4021a12345678'
  expect(bytesToHex(ur.cbor)).toBe(
    `a701${id}0242f84903010401${`05${path}`}0654${'ab'.repeat(20)}076453697465`,
  )
  expect(ethSignRequest.read(ur)).toEqual(request)
  const signature = { requestId, signature: 'ab'.repeat(65) }
  // 5841 announces 65 bytes: 32 for r, 32 for s and one for v.
  expect(bytesToHex(ethSignature.write(signature).cbor)).toBe(`a201${id}025841${signature.signature}`)
})

it('refuses a record of another kind', () => {
  const psbt = cryptoPsbt.write('70736274ff')
  expect(cryptoPsbt.read(psbt)).toBe('70736274ff')
  expect(() => deviceKeys.read(psbt)).toThrow('Not a kelvra-device-keys')
  // With the right type the bytes do get decoded, but they hold a byte string where a map is
  // needed.
  expect(() => deviceKeys.read({ ...psbt, type: deviceKeys.type })).toThrow('Not a record')
})
