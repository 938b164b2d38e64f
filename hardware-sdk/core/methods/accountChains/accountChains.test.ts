/*
 * Runs signing methods of several chains against a simulated device, whose model, firmware and
 * answers each case sets. The cases check which firmware a request is refused for, how a long
 * transaction is cut into pieces, and that bad input fails. The runner keeps what was sent to the
 * device, so a case can also prove that a refused call never reached it.
 */
import { expect, it } from 'vitest'
import type { DeviceHandlers } from '@simulated-device/firmware/DeviceSide'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { collectData } from '@simulated-device/chains/collectData'
import { AptosSignTransaction } from './aptos'
import { CosmosGetPublicKey } from './cosmos'
import { SolSignTransaction } from './solana'
import { SuiSignTransaction } from './sui'
import { TronSignMessage } from './tron'
import { XrpSignTransaction } from './xrp'

const signature = 'ab'
const path = "m/44'/0'/0'/0'"

type Run = ReturnType<typeof createMethodRunner>['run']
/**
 * Model and firmware come as a pair, so that a row of a table can name both, and replace those of
 * the example device.
 */
const createRunner = ([kelvra_device_type, kelvra_firmware_version]: string[], handlers: DeviceHandlers) =>
  createMethodRunner({
    features: { ...exampleFeatures, kelvra_device_type, kelvra_firmware_version },
    handlers,
  })

/**
 * One call with a bundle, so a single newer transaction can have the whole bundle refused.
 */
const signSol =
  (...rawTxs: string[]) =>
  (run: Run) =>
    run(SolSignTransaction, { bundle: rawTxs.map((rawTx) => ({ path, rawTx })) })
const signAptos = (transactionType?: number) => (run: Run) =>
  run(AptosSignTransaction, { path, rawTx: '01', transactionType })
const signTron = (messageType: string) => (run: Run) =>
  run(TronSignMessage, { path, messageHex: '01', messageType })

/**
 * The first error means that newer firmware would do, the second that the model or the kind of
 * message isn't supported at any version named here.
 */
const { CallMethodNeedUpgradeFirmware: tooOld, DeviceNotSupportMethod: unable } = HardwareErrorCode
// The Solana rows sit on both sides of the limit: a first byte of 0x7f still counts as older, 0x80
// as newer, and an empty transaction passes as older. The Aptos and Tron rows do the same with
// versions, such as 3.9.0 against 3.10.0.
it.each<[string, (run: Run) => Promise<unknown>, string[], HardwareErrorCode | undefined]>([
  ['older Solana transactions', signSol('01', '0x7f', ''), ['ZELK', '3.0.9'], undefined],
  ['older ones beside a newer', signSol('01', '01', '0x80'), ['ZELK', '3.0.9'], tooOld],
  ['a newer one', signSol('ff'), ['ULVO', '4.3.0'], undefined],
  ['an Aptos transaction', signAptos(0), ['TARNEL', '3.9.0'], undefined],
  ['one that others sign, too', signAptos(1), ['TARNEL', '3.9.0'], tooOld],
  ['one that others sign, too', signAptos(1), ['TARNEL', '3.10.0'], undefined],
  ['a Tron message', signTron('V2'), ['ULVO', '4.16.0'], undefined],
  ['a Tron message', signTron('V2'), ['ULVO', '4.15.0'], tooOld],
  ['a Tron message', signTron('V2'), ['ZELK', '9.0.0'], unable],
  ['a hash as a Tron message', signTron('V1'), ['ULVO', '4.16.0'], unable],
])('asks for %s only what can sign it (%#)', async (_name, sign, firmware, errorCode) => {
  const { run, sent } = createRunner(firmware, {
    AptosSignTx: async () => ({ type: 'AptosSignedTx', message: { signature } }),
    SolanaSignTx: async () => ({ type: 'SolanaSignedTx', message: { signature } }),
    TronSignMessage: async () => ({ type: 'TronMessageSignature', message: { signature } }),
  })
  if (errorCode === undefined) return expect(sign(run)).resolves.toBeTruthy()
  await expect(sign(run)).rejects.toMatchObject({ errorCode })
  // The refusal must come before the first message, not as an answer to it.
  expect(sent).toEqual([])
})

it.each([
  [
    ['ULVO', '4.8.0'],
    [1024, 1024, 452],
  ],
  [['ULVO', '4.7.0'], [2500]],
  [
    ['TARNEL1S', '3.7.0'],
    [1024, 1024, 452],
  ],
])('brings a long Sui transaction as %j takes it', async (firmware, sizes) => {
  // Set inside the handler and checked after the run, because the handler acts as the device and
  // can't fail the test by itself.
  let isWhole = true
  // The bytes repeat after 251, which doesn't divide 1024, so a piece that is swapped or sent
  // twice changes the whole.
  const rawTx = Array.from({ length: 2500 }, (_, at) => (at % 251).toString(16).padStart(2, '0')).join('')
  const { run, sent } = createRunner(firmware, {
    SuiSignTx: async ({ raw_tx, ...pieces }, device) => {
      const askForPiece = async (data_length: number) =>
        (await device.ask({ type: 'SuiTxRequest', message: { data_length } }, 'SuiTxAck')).message.data_chunk
      // Older firmware gets the whole in raw_tx; otherwise the pieces are collected. The collected
      // text has two characters ahead of the digits, which are cut before comparing.
      isWhole = (raw_tx || (await collectData({ ...pieces, askForPiece })).slice(2)) === rawTx
      return { type: 'SuiSignedTx', message: { signature } }
    },
  })
  expect(await run(SuiSignTransaction, { path, rawTx: `0x${rawTx}` })).toEqual({ signature })
  expect(isWhole).toBe(true)
  // The longest field of each message is the transaction or its piece; two digits make a byte,
  // hence the half. 2500 bytes go as 1024, 1024 and 452, or at once.
  const lengths = sent.map(({ message }) =>
    Object.values(message).reduce((most, value) => Math.max(most, String(value).length / 2), 0),
  )
  expect(lengths).toEqual(sizes)
})

it('takes no end without a signature for one, and no other curve or shorter path than the chain has', async () => {
  const { run, sent } = createRunner(['ULVO', '4.8.0'], {
    // Asks for a further piece without a length and brings no signature, which must not pass for a
    // result.
    SuiSignTx: async () => ({ type: 'SuiTxRequest', message: {} }),
  })
  await expect(run(SuiSignTransaction, { path, rawTx: '01' })).rejects.toThrow("'signature'")
  // Emptied, since the first call did reach the device; the check at the end is then about the two
  // refused calls alone.
  sent.length = 0
  await expect(run(CosmosGetPublicKey, { path, curve: 'ed25519' })).rejects.toThrow(
    'Curve name is not supported',
  )
  const transaction = { payment: { amount: 1, destination: 'r' } }
  await expect(run(XrpSignTransaction, { path, transaction })).rejects.toThrow('Not a valid path')
  expect(sent).toEqual([])
})
