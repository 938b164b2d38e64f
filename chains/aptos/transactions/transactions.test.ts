/*
 * Checks how Aptos transactions are built, edited and read back, mostly by a round trip through
 * their BCS bytes. One raw transaction, wrapped once with a fee payer alone and once with a second
 * signer as well, serves as what a site hands over. A stub stands in for the node and throws on
 * requests that a test shouldn't cause. What comes out is read with readCall, readTransfer and
 * deserializeTransaction, so writers and readers are held to each other.
 */
import {
  AccountAddress,
  ChainId,
  EntryFunction,
  MultiAgentTransaction,
  RawTransaction,
  SimpleTransaction,
  TransactionPayloadEntryFunction,
  U64,
} from '@aptos-labs/ts-sdk'
import { expect, it } from 'vitest'
import { getTransactionTypeByPayload } from '../actions/getTransactionType'
import { attachFee } from './attachFee'
import { attachNonce, readNonce } from './attachNonce'
import { buildSimpleTransaction } from './buildSimpleTransaction'
import { deserializeTransaction } from './deserializeTransaction'
import { readEncodedTx } from './encodedTx'
import { generateTransferCoin } from './generateTransferCoin'
import { generateTransferCreateNft } from './generateTransferCreateNft'
import { generateUnsignedTransaction } from './generateUnsignedTransaction'
import { readCall } from './readCall'
import { readGasLimit } from './readGasLimit'
import { readTransfer } from './readTransfer'
import { readSender } from './readSender'
import { renewExpiration } from './renewExpiration'

/**
 * No digit is zero, so there is nothing to shorten and String() gives the same text as
 * toStringLong().
 */
const [sender, other, payer] = ['a', 'b', 'c'].map((digit) => AccountAddress.from(`0x${digit.repeat(64)}`))
// For the type checker, to which entries taken out of a mapped array may be undefined.
if (!sender || !other || !payer) throw new Error('No addresses')
const call = EntryFunction.build('0x1::aptos_account', 'transfer', [], [other, new U64(5)])
const payload = new TransactionPayloadEntryFunction(call)
/**
 * Sequence number 7, at most 300 gas, 100 per unit of gas, expiration 5000, chain 1. The
 * expectations below count on these.
 */
const raw = new RawTransaction(sender, 7n, payload, 300n, 100n, 5000n, new ChainId(1))
const write = (transaction: SimpleTransaction | MultiAgentTransaction) =>
  transaction.bcsToHex().toStringWithoutPrefix()
const sponsored = write(new SimpleTransaction(raw, payer))
const shared = write(new MultiAgentTransaction(raw, [other], payer))

it('tells transactions of one signer and of several apart', () => {
  expect(deserializeTransaction(`0x${sponsored}`)).toBeInstanceOf(SimpleTransaction)
  expect(deserializeTransaction(shared)).toBeInstanceOf(MultiAgentTransaction)
  // Without a payer the bytes end in one 00. A single 00 more would read as an empty list of
  // signers and no payer, which is a valid transaction of several signers. Two more leave a byte
  // over in either reading.
  expect(() => deserializeTransaction(`${write(new SimpleTransaction(raw))}0000`)).toThrow(
    'does not match either',
  )
  // Cuts the last byte off the payer's address.
  expect(() => deserializeTransaction(sponsored.slice(0, -2))).toThrow('Failed to deserialize')
})

/**
 * The price is 0.0000015 APT, which with 8 decimals is 150 units. The limit of 20 differs from the
 * site's 300, to show which of them wins.
 */
const feeInfo = {
  common: { feeDecimals: 8, feeSymbol: 'APT', nativeDecimals: 8, nativeSymbol: 'APT' },
  gas: { gasPrice: '0.0000015', gasLimit: '20' },
}
/** As the confirmation does it, with a fee that is chosen twice. */
const edit = (given: object) => {
  // Each step works on the result of the one before. The second attachFee gets what the first has
  // written, so a fee that added up would show.
  const numbered = attachNonce({ encodedTx: readEncodedTx(given), nonce: 9 })
  const priced = attachFee({ encodedTx: attachFee({ encodedTx: numbered, feeInfo }), feeInfo })
  return renewExpiration({ encodedTx: priced, expiration: 4000n })
}

it('changes in a site’s transaction only what the wallet is to choose, and nothing where the site forbids it', () => {
  const edited = edit({ bcsTxn: shared })
  const { rawTransaction, secondarySignerAddresses, feePayerAddress } = deserializeTransaction(
    edited.bcsTxn ?? '',
  )
  // The sequence number goes from 7 to 9 and the price from 100 to 150. The gas limit stays at the
  // site's 300 instead of 20, and the expiration at 5000, since 4000 would be earlier.
  expect(rawTransaction).toMatchObject({
    sequence_number: 9n,
    gas_unit_price: 150n,
    max_gas_amount: 300n,
    expiration_timestamp_secs: 5000n,
  })
  // The other signer and the payer must outlast four rewrites of the bytes.
  expect([secondarySignerAddresses?.map(String), String(feePayerAddress)]).toEqual([
    [String(other)],
    String(payer),
  ])
  expect(readTransfer(readCall(edited))).toMatchObject({ to: String(other), units: '5', isNative: true })

  // With disableEditTx the very same bytes come back, and the nonce is still 7 although 9 was
  // asked for.
  const kept = edit({ bcsTxn: shared, disableEditTx: true })
  expect([kept.bcsTxn, readNonce(kept)]).toEqual([shared, 7])
})

/**
 * Rejects when called, so a test passes only if the numbers it gives are used in place of the
 * node's.
 */
const unexpected = async (): Promise<never> => {
  throw new Error('Nothing else is to be asked')
}
const client = {
  getAccount: unexpected,
  getGasPriceEstimation: unexpected,
  // One function that can be called and one that is no entry function. A name that isn't listed,
  // such as "win", can't be found.
  getExposedFunctions: async () => [
    { name: 'run', isEntry: true, params: ['&signer', 'u64', 'bool'], typeCount: 0 },
    { name: 'look', isEntry: false, params: [], typeCount: 0 },
  ],
}

it('tells who pays by what is signed, whatever a site says beside it', () => {
  expect(readSender(readEncodedTx({ bcsTxn: sponsored, sender: String(other) }))).toBe(String(sender))
  // Uppercases the digits but puts the small x of the prefix back.
  const shouted = String(sender).toUpperCase().replace('0X', '0x')
  expect(readSender(readEncodedTx({ sender: shouted }))).toBe(String(sender))
})

it('tells what a site’s call may use up to whoever pays for it', () => {
  const own = write(new SimpleTransaction(raw))
  const read = (bcsTxn?: string) => readGasLimit({ bcsTxn, max_gas_amount: '1' }, String(sender))
  // The sender pays for the first, so its own limit of 300 counts. Another account pays for the
  // second. The third has no bytes, and the limit beside it isn't taken.
  expect([read(own), read(sponsored), read()]).toEqual([{ gasLimit: '300' }, null, null])
})

it('builds calls by what the node says of the function', async () => {
  // All that would otherwise be requested, apart from the ABI. The gas limit is left out and comes
  // out as 200,000 below.
  const numbers = { gas_unit_price: '100', sequence_number: '3', expiration_timestamp_secs: '9' }
  const build = (id: string, type = 'entry_function_payload') =>
    generateUnsignedTransaction({
      client,
      chainId: 1,
      encodedTx: readEncodedTx({
        sender: String(sender),
        type,
        function: id,
        arguments: ['5', true],
        ...numbers,
      }),
    })
  const built = await build('0x5::game::run')
  expect(built.rawTransaction).toMatchObject({ sequence_number: 3n, max_gas_amount: 200_000n })
  const encodedTx = { bcsTxn: built.bcsToHex().toStringWithoutPrefix() }
  // The u64 takes eight bytes and is read as the amount "5". The bool is a single byte and stays
  // hex.
  expect(readCall(encodedTx)).toMatchObject({ function: '0x5::game::run', arguments: ['5', '0x01'] })
  await expect(build('0x5::game::look')).rejects.toThrow("'0x5::game::look' is not an entry function")
  await expect(build('0x5::game::win')).rejects.toThrow('Could not find entry function ABI')
  await expect(build('0x5::game::run', 'script_payload')).rejects.toThrow('Not support transaction type')
  await expect(
    buildSimpleTransaction({ client, chainId: 1, sender: String(sender), payload: {} }),
  ).rejects.toThrow('Not support transaction type')
})

it('writes payments as they are, whatever a node says of their functions', async () => {
  // The halves differ, so an address written back to front, with the twos first, can't pass for
  // the right one.
  const [to, units] = [`0x${'1'.repeat(32)}${'2'.repeat(32)}`, 5n]
  // Empty takes the way of coins, an address that of fungible assets.
  for (const tokenAddress of ['', String(other)]) {
    const payload = generateTransferCoin({ to, units, tokenAddress })
    const name = payload.function.split('::').at(-1) ?? ''
    const types = tokenAddress ? ['0x1::object::Object<T0>'] : []
    // The lie: u256 where the recipient's address belongs. As a number it would be written with
    // its lowest byte first.
    const params = ['&signer', ...types, 'u256', 'u64']
    const built = await generateUnsignedTransaction({
      client: { ...client, getExposedFunctions: async () => [{ name, isEntry: true, params, typeCount: 1 }] },
      chainId: 1,
      encodedTx: { sender: String(sender), payload, sequence_number: '3', gas_unit_price: '100' },
    })
    const encodedTx = { bcsTxn: built.bcsToHex().toStringWithoutPrefix() }
    expect(readTransfer(readCall(encodedTx))).toMatchObject({ to, units: '5' })
  }
})

it('sees a transfer however a site writes its addresses', () => {
  const zeros = '0x000001'
  const [to, units] = [String(other), '5']
  // The same payment of 5 APT in four spellings: zeros before the module's address, a number as
  // the amount, and the asset's address as "0x0a" or just "a".
  const transfers = [
    { function: `${zeros}::aptos_account::transfer`, arguments: [to, units] },
    {
      function: `${zeros}::coin::transfer`,
      arguments: [to, 5],
      type_arguments: [`${zeros}::aptos_coin::AptosCoin`],
    },
    { function: '0x1::primary_fungible_store::transfer', arguments: ['0x0a', to, units] },
    { function: '0x1::primary_fungible_store::transfer', arguments: ['a', to, units] },
  ]
  for (const transfer of transfers) {
    const seen = readCall(readEncodedTx({ payload: { type: 'entry_function_payload', ...transfer } }))
    expect(getTransactionTypeByPayload(seen)).toBe('ASSET_TRANSFER')
    expect(readTransfer(seen)).toMatchObject({ to, units, isNative: true })
  }
})

it('knows what a call is about, and fills in what a site leaves out of a new token', () => {
  const type = 'entry_function_payload'
  const names = ['0x1::coin::transfer', '0x1::managed_coin::register', '0x5::game::run']
  expect(names.map((name) => getTransactionTypeByPayload({ type, function: name }))).toEqual([
    'ASSET_TRANSFER',
    'TOKEN_ACTIVATE',
    'FUNCTION_CALL',
  ])
  // Maximum, royalty and properties are left out. The payee then falls back to the creator, 0xa,
  // and the maximum to 2^53 - 1.
  const nft = { creator: '0xa', collectionName: 'C', name: 'N', description: 'D', supply: 1, uri: 'U' }
  expect(generateTransferCreateNft(nft).arguments).toEqual([
    'C',
    'N',
    'D',
    '1',
    '9007199254740991',
    'U',
    '0xa',
    '0',
    '0',
    [false, false, false, false, false],
    [],
    [],
    [],
  ])
})
