/*
 * Pins the bytes of off-chain messages in both forms, as hex, and what the class refuses to write.
 * Then it goes the other way, from bytes to the detected form, with lengths chosen right at the
 * limits. The last test covers the UTF-8 check that serialize relies on.
 */
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isValidUTF8 } from './isValidUTF8'
import { EOffChainMessageType, OffchainMessage } from './OffchainMessage'

const { hexToBytes, utf8ToBytes } = bytesHelpers
const { INVALID, LEGACY, STANDARD } = EOffChainMessageType
const domain = 'ff736f6c616e61206f6666636861696e'

it('writes both forms', () => {
  const standard = { message: 'hi', applicationDomain: 'abc', format: 0 }
  // After the domain: version 00, 'abc' filled up to 32 bytes, format 00, no signers 00, length
  // 0200 with the low byte first, then 'hi'.
  expect(OffchainMessage.createStandardSolanaOffChainMessage(standard)).toBe(
    `${domain}00616263${'00'.repeat(29)}000002006869`,
  )
  expect(OffchainMessage.createLegacySolanaOffchainMessage('é')).toBe(`${domain}00010200c3a9`)
  // 300 is 0x012c, so the length reads 2c01.
  const long = new OffchainMessage({ message: 'a'.repeat(300) }).serialize()
  expect(bytesHelpers.bytesToHex(long.slice(0, 20))).toBe(`${domain}00002c01`)

  const signerPublicKeys = [new Uint8Array(32).fill(7)]
  const ofOne = hexToBytes(OffchainMessage.createOffChainMessage({ ...standard, signerPublicKeys }))
  expect(ofOne).toHaveLength(85 + 2)
  expect(OffchainMessage.detectOffChainMessageType(ofOne)).toMatchObject({
    type: STANDARD,
    header: { version: 0, format: 0, signersCount: 1, signerPublicKeys, messageLength: 2 },
  })
})

it('refuses what no device could show as it is', () => {
  const create = (terms: Partial<Parameters<typeof OffchainMessage.createOffChainMessage>[0]>) => () =>
    OffchainMessage.createOffChainMessage({ message: 'a', ...terms })
  expect(create({ message: '' })).toThrow('Message cannot be empty')
  expect(create({ message: 'é' })).toThrow('other characters')
  expect(create({ message: 'a'.repeat(1200) })).toThrow('too long')
  expect(create({ applicationDomain: new Uint8Array(31) })).toThrow('Application domain must be 32 bytes')
  expect(create({ signerPublicKeys: [new Uint8Array(31)] })).toThrow('32 bytes')
  expect(() => new OffchainMessage().serialize()).toThrow('message is null')
  expect(() => new OffchainMessage({ messageFormat: 3, message: 'a' }).serialize()).toThrow(
    'Invalid OffchainMessage',
  )
})

// Each header is version, format and a two-byte length. d104 is 1233, one above the limit of
// formats 0 and 1 but fine for 2, while format 3 is unknown. With 33 bytes behind it the whole is
// 53 long, the size of a standard header without signers.
it.each([
  ['00000500', 5, LEGACY],
  ['00030500', 5, INVALID],
  ['0001d104', 5, INVALID],
  ['0002d104', 5, LEGACY],
  ['00000500', 33, STANDARD],
])('takes the header %s before %i bytes for %s', (header, length, type) => {
  const bytes = hexToBytes(`${domain}${header}${'00'.repeat(length)}`)
  expect(OffchainMessage.detectOffChainMessageType(bytes).type).toBe(type)
})

it('tells texts from other bytes', () => {
  // In turn an overlong zero, half a surrogate pair, U+FFFF, a character cut short and an emoji.
  const texts = ['c080', 'eda080', 'efbfbf', 'e282', 'f09f9880'].map((hex) => isValidUTF8(hexToBytes(hex)))
  expect(texts).toEqual([false, false, false, false, true])
  expect(OffchainMessage.detectOffChainMessageType(utf8ToBytes('anything')).type).toBe(INVALID)
})
