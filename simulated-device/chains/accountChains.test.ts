/*
 * Checks what is shown to the owner when transactions of several account chains are signed. Small
 * builders make the raw bytes, a case passes them to the runner's run, and the questions asked
 * meanwhile are read from shown. What can be read has to appear without a warning, and what can't
 * has to appear with one. The last test covers the border between texts and transactions, from
 * both sides.
 */
import { EntryFunction, TransactionPayloadEntryFunction } from '@aptos-labs/ts-sdk'
import { actionCreators, createTransaction, encodeTransaction } from '@near-js/transactions'
import { expect, it } from 'vitest'
import { composeTransaction } from '@chains/aptos/transactions/composeTransaction'
import { readPublicKey } from '@chains/near/core/publicKey'
import { buildContract } from '@chains/tron/core/rawData'
import { writeEncodedTx } from '@chains/tron/transactions/encodedTx'
import { AptosSignTransaction } from '@hardware-sdk/core/methods/accountChains/aptos'
import { CosmosSignTransaction } from '@hardware-sdk/core/methods/accountChains/cosmos'
import { NearSignTransaction } from '@hardware-sdk/core/methods/accountChains/near'
import { SolSignMessage } from '@hardware-sdk/core/methods/accountChains/solana'
import { TronSignTransaction } from '@hardware-sdk/core/methods/accountChains/tron'
import { accountChainsCases } from '@hardware-sdk/testing/methodCases/accountChainsCases'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createMethodRunner } from '../testing/createMethodRunner'

const { bytesToHex, bytesToText, utf8ToBytes } = bytesHelpers
const path = "m/44'/0'/0'/0'"
type Run = ReturnType<typeof createMethodRunner>['run']

const tron = accountChainsCases.tronSignTransaction.params.rawTx
/**
 * The byte 41 that Tron addresses start with, then 20 bytes: 42 hex digits in all.
 */
const contract_address = `41${'ab'.repeat(20)}`
/**
 * The extra fields are spread last, so a case can add to the call or replace one of its fields.
 */
const callTron = (data: string, extra: object = {}) => {
  const value = { owner_address: contract_address, contract_address, data, ...extra }
  return writeEncodedTx({ contract: [buildContract('TriggerSmartContract', value)] }).raw_data_hex
}
/**
 * Call data as contracts expect it: 4 bytes that choose the method, then two words of 32 bytes.
 * The 40 digits of the recipient and the single digit of the amount are each padded to 64, so it
 * has 8 + 64 + 64 = 136 digits.
 */
const transfer = `a9059cbb${'ab'.repeat(20).padStart(64, '0')}${'5'.padStart(64, '0')}`

/**
 * The arguments are the same for each method, so the two NEAR cases differ by the method's name
 * alone. That name decides whether the call counts as readable.
 */
const callNear = (method: string) => {
  const call = actionCreators.functionCall(method, { receiver_id: 'b.near', amount: '5' }, 1n, 1n)
  const key = readPublicKey('01'.repeat(32))
  return bytesToHex(
    encodeTransaction(createTransaction('a.near', key, 'token.near', 1n, [call], new Uint8Array(32))),
  )
}
/**
 * The call has neither type arguments nor arguments, which leaves its full name as the only value
 * to look for.
 */
const callAptos = () => {
  const payload = new TransactionPayloadEntryFunction(EntryFunction.build('0x5::game', 'run', [], []))
  const common = { sender: '0x1', sequenceNumber: 1n, gasUnitPrice: 1n, expiration: 1n, chainId: 2 }
  return bytesToHex(composeTransaction({ ...common, payload }).rawTransaction.bcsToBytes())
}

const signTron = (rawTx: string) => (run: Run) => run(TronSignTransaction, { path, rawTx })
const signNear = (rawTx: string) => (run: Run) => run(NearSignTransaction, { path, rawTx })
// Each case holds its name, how to sign, whether it is readable, and a value that has to be shown.
// Bytes added behind the Tron payment keep the 5 TRX on display but cost it its readability.
it.each<[string, (run: Run) => Promise<unknown>, boolean, string]>([
  ['a payment', signTron(tron), true, '5 TRX'],
  ['a payment with something behind it', signTron(`${tron}9a0100`), false, '5 TRX'],
  ['a token’s payment', signTron(callTron(transfer)), true, 'transfer'],
  ['other tokens that go along', signTron(callTron(transfer, { call_token_value: 7 })), true, '7'],
  ['an unknown call on Tron', signTron(callTron('12345678')), false, '12345678'],
  ['a token’s payment on NEAR', signNear(callNear('ft_transfer')), true, '"b.near"'],
  ['an unknown call on NEAR', signNear(callNear('run')), false, 'run'],
  [
    'an unknown call on Aptos',
    (run) => run(AptosSignTransaction, { path, rawTx: callAptos() }),
    false,
    '0x5::game::run',
  ],
])('shows %s, and whether it can read it', async (_name, sign, isReadable, value) => {
  const { run, shown } = createMethodRunner()
  await sign(run)
  // The outer array has to match in length, so exactly one question may be asked. Its rows may
  // hold more than the value looked for, and labels aren't compared.
  expect(shown).toMatchObject([{ rows: expect.arrayContaining([expect.objectContaining({ value })]) }])
  expect(shown[0]?.warning === undefined).toBe(isReadable)
})

it('shows the text that a site has signed as a transaction, and signs no transaction as a text', async () => {
  const { run, shown } = createMethodRunner()
  const data = bytesToText(utf8ToBytes('Grüezi'), 'base64')
  // This has the form of a Cosmos transaction, but its only message carries a text in base64. The
  // ü takes two bytes in UTF-8, so decoding byte by byte would show something else.
  const signDoc = {
    chain_id: '',
    account_number: '0',
    sequence: '0',
    fee: { gas: '0', amount: [] },
    msgs: [{ type: 'sign/MsgSignData', value: { signer: 'cosmos1', data } }],
    memo: '',
  }
  await run(CosmosSignTransaction, { path, rawTx: bytesToHex(utf8ToBytes(JSON.stringify(signDoc))) })
  expect(shown).toMatchObject([{ kind: 'message', rows: [{ value: 'Grüezi' }] }])

  // The opposite case: the bytes of a Solana transaction are handed in as a message. Signing them
  // would give a valid signature for that transaction, so the method has to reject.
  const [{ rawTx: messageHex = '' } = {}] = accountChainsCases.solSignTransaction.params.bundle
  await expect(run(SolSignMessage, { path, messageHex })).rejects.toThrow('This is a transaction')
})
