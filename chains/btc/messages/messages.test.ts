/*
 * Tests signing and verifying of messages against each other. The first table hands fixed
 * signatures to verifyBtcMessage. The second signs with signBtcMessage, checks the form of the
 * bytes, and passes them on to verifyBtcMessage. Signatures must also fail for a changed text, and
 * the freshly made ones for another key's address.
 */
import { expect, it } from 'vitest'
import { secp256k1 } from '@secret/phrasesAndKeys'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getBtcForkNetwork } from '../sdk/btcForkNetworks'
import { pubkeyToPayment } from '../sdk/payments'
import { signBtcMessage } from './signBtcMessage'
import { verifyBtcMessage } from './verifyBtcMessage'

const network = getBtcForkNetwork('btc')

it.each([
  [
    'bc1q9vza2e8x573nczrlzms0wvx3gsqjx7vavgkx0l',
    '',
    'AkcwRAIgM2gBAQqvZX15ZiysmKmQpDrG83avLIT492QBzLnQIxYCIBaTpOaD20qRlEylyxFSeEA2ba9YOixpX8z46TSDtS40ASECx/EgAxlkQpQ9hYjgGu6EBCPMVPwVIVJqO4XCsMvViHI=',
  ],
  [
    'bc1q9vza2e8x573nczrlzms0wvx3gsqjx7vavgkx0l',
    'Hello World',
    'AkcwRAIgZRfIY3p7/DoVTty6YZbWS71bc5Vct9p9Fia83eRmw2QCICK/ENGfwLtptFluMGs2KsqoNSk89pO7F29zJLUx9a/sASECx/EgAxlkQpQ9hYjgGu6EBCPMVPwVIVJqO4XCsMvViHI=',
  ],
  [
    'bc1ppv609nr0vr25u07u95waq5lucwfm6tde4nydujnu8npg4q75mr5sxq8lt3',
    'Hello World',
    'AUHd69PrJQEv+oKTfZ8l+WROBHuy9HKrbFCJu7U1iK2iiEy1vMU5EfMtjc+VSHM7aU0SDbak5IUZRVno2P5mjSafAQ==',
  ],
  [
    '1F3sAm6ZtwLAUnj7d38pGFxtP3RVEvtsbV',
    'This is an example of a signed message.',
    'H9L5yLFjti0QTHhPyFrZCT1V/MMnBtXKmoiKDZ78NDBjERki6ZTQZdSMCtkgoNmp17By9ItJr8o7ChX0XxY91nk=',
  ],
])('confirms the published signature of %s over "%s"', (address, message, signature) => {
  expect(verifyBtcMessage({ network, address, message, signature })).toBe(true)
  // One more full stop changes the hash, so the same signature must no longer fit.
  expect(verifyBtcMessage({ network, address, message: `${message}.`, signature })).toBe(false)
})

const { P2PKH, P2SH_P2WPKH, P2WPKH, P2TR } = EAddressEncodings
const { ECDSA, BIP322 } = EMessageTypesBtc

// Other wallets read the first byte: 31 to 34 legacy, 35 to 38 nested, 39 to 42 native.
it.each([
  { encoding: P2PKH, type: ECDSA, firstByte: 31 },
  { encoding: P2SH_P2WPKH, type: ECDSA, firstByte: 35 },
  { encoding: P2WPKH, type: ECDSA, firstByte: 39 },
  { encoding: P2WPKH, type: ECDSA, sigOptions: { noScriptType: true }, firstByte: 31 },
  { encoding: P2WPKH, type: '', firstByte: 39 },
  { encoding: P2PKH, type: BIP322, firstByte: 31 },
  { encoding: P2SH_P2WPKH, type: BIP322 },
  { encoding: P2WPKH, type: BIP322 },
  { encoding: P2TR, type: BIP322 },
  { encoding: P2TR, type: '' },
  { encoding: P2TR, type: ECDSA, firstByte: 31 },
])('signs as "$type" for $encoding', ({ encoding, type, sigOptions, firstByte }) => {
  // A fixed key keeps the addresses the same from run to run.
  const privateKey = new Uint8Array(32).fill(7)
  const publicKey = secp256k1.publicFromPrivate(privateKey)
  const payment = pubkeyToPayment({ pubkey: publicKey, encoding, network })
  const { address } = payment
  const signer = { privateKey, publicKey, payment }
  const bytes = signBtcMessage({ network, address, signer, type, message: 'Grüezi', sigOptions })

  // Rows without a first byte expect a BIP-322 witness. It must not be 65 bytes long, or the
  // verifier could take it for the ECDSA form. In the other rows a recovery number from 0 to 3 is
  // added, so 39 stands for 39 to 42.
  if (firstByte === undefined) expect(bytes).not.toHaveLength(65)
  else expect([0, 1, 2, 3]).toContain((bytes[0] ?? 0) - firstByte)
  // Hex here, while the table above covers base64.
  const signature = bytesHelpers.bytesToHex(bytes)
  // A first byte of 31 passes for segwit addresses too, because the verifier takes the encoding
  // from the address and not from that byte.
  expect(verifyBtcMessage({ network, address, message: 'Grüezi', signature })).toBe(true)
  // In UTF-8 "ü" takes two bytes and "u" one, so both length and content of the signed bytes
  // differ.
  expect(verifyBtcMessage({ network, address, message: 'Gruezi', signature })).toBe(false)
  // Same encoding, other key: only the key can make the check fail.
  const { address: other } = pubkeyToPayment({
    pubkey: secp256k1.publicFromPrivate(new Uint8Array(32).fill(8)),
    encoding,
    network,
  })
  expect(verifyBtcMessage({ network, address: other, message: 'Grüezi', signature })).toBe(false)
})
